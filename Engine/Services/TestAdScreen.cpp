#include "Engine/Services/TestAdScreen.h"

#include "Engine/Input/Input.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Log/Log.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/ScreenUtils.h"

#include <algorithm>
#include <cmath>
#include <thread>

static const ComponentClass<TestAdScreen> componentClass{"TestAdScreen"};

namespace
{
const AdRevenue TestAdRevenue{.micros = 7300, .currency = "USD", .precision = 1, .source = "TestNetwork"};
}

void TestAdScreen::Describe(Fields& fields)
{
    fields("picture", picture)("reward", reward)("bar", bar)("countdown", countdown);
    fields("banner", banner)("bannerRect", bannerRect);
    fields.Operation("Close", &TestAdScreen::Close);
}

void TestAdScreen::Tell(float seconds, std::function<void()> message)
{
    messages.push_back({Time::UnscaledNow() + seconds, std::move(message)});
}

void TestAdScreen::SendDueMessages()
{
    for (;;)
    {
        const auto next = std::ranges::min_element(messages, {}, &Message::time);
        if (next == messages.end() || next->time > Time::UnscaledNow())
            return;
        const std::function<void()> send = std::move(next->send);
        messages.erase(next);
        const auto sendAll = [&]
        {
            for (int i = 0; i < settings.times; ++i)
                send();
        };

        // The frame waits for the thread, so that runs are alike.
        if (settings.onThread)
            std::jthread(sendAll).join();
        else
            sendAll();
    }
}

int TestAdScreen::Open(AdFormat newFormat, AdListener newListener)
{
    format = newFormat;
    listener = std::move(newListener);
    openTime = Time::UnscaledNow() + settings.openSeconds;
    return ++showing;
}

void TestAdScreen::Withdraw(int ofShowing)
{
    if (ofShowing != showing)
        return;
    openTime = -1.0;
    picture->SetActive(false);
}

void TestAdScreen::Appear()
{
    picture->SetActive(true);
    Log::Info("A test advertisement opens: {}", ::ToText(format));
    Tell(0.0f, listener.opened);
    Tell(0.0f, [paid = listener.paid] { paid(TestAdRevenue); });
}

bool TestAdScreen::WasWatched() const
{
    return Time::UnscaledNow() >= openTime + settings.watchSeconds;
}

void TestAdScreen::Frame()
{
    SendDueMessages();
    if (openTime < 0.0 || Time::UnscaledNow() < openTime)
        return;
    if (!picture->IsActive())
        Appear();
    if (Input::TakeBackPress())
        return Close();
    const auto gone = static_cast<float>(Time::UnscaledNow() - openTime);
    bar->SetFillAmount(std::min(gone / settings.watchSeconds, 1.0f));
    countdown->SetText(WasWatched() ? "" : std::to_string(static_cast<int>(std::ceil(settings.watchSeconds - gone))));
    reward->SetActive(WasWatched() && format == AdFormat::Rewarded);
}

void TestAdScreen::Close()
{
    const bool isEarned = format == AdFormat::Rewarded && WasWatched();
    Log::Info("The test advertisement was {}", WasWatched() ? "watched to its end" : "closed early");
    if (isEarned && settings.rewardSeconds == 0.0f)
        Tell(0.0f, listener.rewardEarned);
    Tell(0.0f, listener.closed);
    if (isEarned && settings.rewardSeconds > 0.0f)
        Tell(settings.rewardSeconds, listener.rewardEarned);
    openTime = -1.0;
    picture->SetActive(false);
}

void TestAdScreen::ShowBanner(const AdListener& newListener, Vector2 place)
{
    banner->SetActive(true);
    Canvas& canvas = *bannerRect->GetCanvas();
    canvas.Fit(); // it may never have been on the screen
    const float unitsPerPoint = ScreenUtils::DpxRatio() / canvas.ScaleFactor();
    const Vector2 size = AdService::BannerSize * unitsPerPoint;
    const float top = place.y * unitsPerPoint;
    bannerRect->SetInsetFromLeft(place.x * unitsPerPoint, size.x);
    bannerRect->SetInsetFromBottom(canvas.PixelSize().y / canvas.ScaleFactor() - top - size.y, size.y);
    Tell(0.0f, [paid = newListener.paid] { paid({.micros = 200, .currency = "USD", .source = "TestNetwork"}); });
}

void TestAdScreen::HideBanner()
{
    banner->SetActive(false);
}
