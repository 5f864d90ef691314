#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/DravonAds/DravonApps.h"
#include "Global/Ads/DravonAds/IAdsFullScreenView.h"

#include <algorithm>
#include <utility>

class AdsFullScreenView final : public Component, public IAdsFullScreenView
{
public:
    void Open() override
    {
        count = Countdown;
        countdownObject->SetActive(true);
        closeButton->SetActive(false);
        countdownSlowUpdate.CallTick(true);
        rootContent->SetActive(true);
        Object().SetActive(true);
        adsFullScreenController->OnOpen();
    }

    void Open(const AppInfo& app, std::function<void()> newCloseAction) override
    {
        Open();
        appInfo = &app;
        closeAction = std::move(newCloseAction);
        title->SetText(app.Name());
        splash->SetSprite(app.FullScreenSplash());
        icon->SetSprite(app.Icon());
        feedback->SetText(std::to_string(app.FeedbackCount()));
        for (size_t i = 0; i < stars.size(); ++i)
            stars[i]->SetFillAmount(std::clamp(app.Rate() - static_cast<float>(i), 0.0f, 1.0f));
    }

    void Close() override
    {
        rootContent->SetActive(false);
        Object().SetActive(false);
        adsFullScreenController->OnClose();
        if (const auto action = std::exchange(closeAction, nullptr))
            action();
    }

    void OnFocus() override {}
    void OnFocusLost() override {}
    IUIController* GetCurrentController() const override { return adsFullScreenController; }
    SceneObject& GetSceneObject() const override { return Object(); }
    ViewType GetViewType() const override { return ViewType::PopUp; }
    bool IsOverlapFocus() const override { return true; }
    bool IsActive() const override { return Object().IsActive(); }
    void ResetInputCallers() override {}

    void DownloadButtonClick() { adsFullScreenController->Download(*appInfo); }

    void Frame() override
    {
        if (!countdownObject->IsActive())
            return;
        if (count < 0)
        {
            countdownObject->SetActive(false);
            closeButton->SetActive(true);
        }
        countdownSlowUpdate.ProceedOnFixedUpdate(Time::UnscaledDelta());
    }

    void Describe(Fields& fields) override
    {
        fields("rootContent", rootContent)("title", title)("feedback", feedback)("icon", icon)("splash", splash);
        fields("stars", stars)("countdownObject", countdownObject)("countdownText", countdownText);
        fields("closeButton", closeButton);
        fields.Operation("DownloadButtonClick", &AdsFullScreenView::DownloadButtonClick);
        fields.Operation("Close", &AdsFullScreenView::Close);
    }

private:
    static constexpr int Countdown = 5; // seconds until it can be closed
    static constexpr float UpdateTime = 1.0f;

    void SwitchFrame()
    {
        if (count > 0)
            countdownText->SetText(std::to_string(count));
        --count;
    }

    // Set by designers
    Ref<SceneObject> rootContent;
    Ref<Text> title;
    Ref<Text> feedback;
    Ref<SpriteImage> icon;
    Ref<SpriteImage> splash;
    std::vector<Ref<SpriteImage>> stars;
    Ref<SceneObject> countdownObject;
    Ref<Text> countdownText;
    Ref<SceneObject> closeButton; // appears after the countdown

    Inject<IAdsFullScreenController> adsFullScreenController;

    SlowUpdateProc countdownSlowUpdate{{this, &AdsFullScreenView::SwitchFrame}, UpdateTime, false};
    const AppInfo* appInfo = nullptr;
    std::function<void()> closeAction;
    int count = 0;
};
static const ComponentClass<AdsFullScreenView> componentClass{"AdsFullScreenView"};
