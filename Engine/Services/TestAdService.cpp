#include "Engine/Services/TestAdService.h"

#include "Engine/Data/Templates.h"
#include "Engine/Device/Device.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Services/TestAdScreen.h"

namespace
{
class TestAdvertisement final : public Advertisement
{
public:
    TestAdvertisement(TestAdScreen* screen, AdFormat format, bool failsToShow)
        : screen(screen), format(format), failsToShow(failsToShow)
    {
    }
    ~TestAdvertisement() override
    {
        if (!screen || !wasShown)
            return;
        if (format == AdFormat::Banner)
            screen->HideBanner();
        else
            screen->Withdraw(showing);
    }

    bool CanShow() const override { return screen && !wasShown; }

    void Show(AdListener listener, Vector2 place) override
    {
        if (!CanShow())
            return listener.failedToShow();
        wasShown = true;
        if (format == AdFormat::Banner)
            screen->ShowBanner(listener, place);
        else if (failsToShow)
            screen->Tell(0.0f, listener.failedToShow);
        else
            showing = screen->Open(format, std::move(listener));
    }

private:
    const Ref<TestAdScreen> screen;
    const AdFormat format;
    const bool failsToShow;
    bool wasShown = false;
    int showing = 0;
};
}

TestAdService::~TestAdService()
{
    if (screen)
        screen->Object().Destroy();
}

void TestAdService::SetConsent(bool firstNetwork, bool secondNetwork)
{
    Log::Info("Test advertisements: the networks have consent: {}, {}", firstNetwork, secondNetwork);
}

void TestAdService::Start(std::function<void()> ready)
{
    SceneObject& object = SceneObject::Copy(Templates::Get("Ads/TestAdvertisement"));
    Scenes::Keep(object);
    screen = object.Get<TestAdScreen>();
    screen->Begin(settings);
    screen->Tell(settings.startSeconds, std::move(ready));
}

void TestAdService::Load(AdFormat format, const std::string&, Answer answer)
{
    const bool fails = ++loads <= settings.failedLoads || !Device::HasNetwork();
    std::shared_ptr<Advertisement> loaded;
    if (!fails)
        loaded = std::make_shared<TestAdvertisement>(screen.Get(), format, settings.failsToShow);
    screen->Tell(settings.loadSeconds, [answer = std::move(answer), loaded] { answer(loaded); });
}
