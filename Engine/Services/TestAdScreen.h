#pragma once

#include "Engine/Objects/Component.h"
#include "Engine/Services/AdService.h"

#include <vector>

class LayoutRect;
class SceneObject;
class SpriteImage;
class Text;

// What TestAdService shows, and the time that it takes for its messages.
class TestAdScreen final : public Component
{
public:
    void Begin(const AdServiceSettings::TestForm& newSettings) { settings = newSettings; }

    // Tells the game something, as late, as often and on such a thread as the settings say.
    void Tell(float seconds, std::function<void()> message);

    // Returns the number of the showing.
    int Open(AdFormat newFormat, AdListener newListener);

    // The game doesn't want it any more, and won't hear of it.
    void Withdraw(int ofShowing);

    // By the player, at any time.
    void Close();

    void ShowBanner(const AdListener& newListener, Vector2 place);
    void HideBanner();

    void Describe(Fields& fields) override;
    void Frame() override;

private:
    struct Message
    {
        double time = 0.0;
        std::function<void()> send;
    };

    void Appear();
    void SendDueMessages();
    bool WasWatched() const;

    // Set by designers
    Ref<SceneObject> picture;
    Ref<SceneObject> reward; // shown when it is earned
    Ref<SpriteImage> bar;    // fills while the advertisement runs
    Ref<Text> countdown;
    Ref<SceneObject> banner;
    Ref<LayoutRect> bannerRect;

    AdServiceSettings::TestForm settings;
    std::vector<Message> messages;

    AdFormat format = AdFormat::Interstitial;
    AdListener listener;
    double openTime = -1.0; // -1: none is asked for
    int showing = 0;        // counts them
};
