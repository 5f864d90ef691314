#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/Sprite.h"
#include "Engine/Time/Time.h"

// Plays pictures in a circle, the last one first, and hides the waiting panel after a while. Runs while the game is
// paused, too.
class GifAnimator final : public Component
{
public:
    void SwitchedOn() override { currentTime = ShownSeconds; }

    void Frame() override
    {
        currentTime -= Time::UnscaledDelta();
        if (currentTime <= 0.0f)
            waitingPanel->SetActive(false);
        gifSlowUpdate.ProceedOnFixedUpdate(Time::UnscaledDelta());
    }

    void Describe(Fields& fields) override
    {
        fields("targetImage", targetImage)("sprites", sprites)("waitingPanel", waitingPanel);
    }

private:
    static constexpr float ShownSeconds = 2.0f;
    static constexpr float PictureSeconds = 0.1f;

    void ShowNext()
    {
        if (sprites.empty())
            return;
        if (count < 0)
            count = static_cast<int>(sprites.size()) - 1;
        targetImage->SetSprite(sprites[count--]);
    }

    // Set by designers
    Ref<SpriteImage> targetImage;
    std::vector<Sprite*> sprites;
    Ref<SceneObject> waitingPanel;

    float currentTime = ShownSeconds;
    int count = -1; // the next picture
    SlowUpdateProc gifSlowUpdate{{this, &GifAnimator::ShowNext}, PictureSeconds, true};
};
static const ComponentClass<GifAnimator> componentClass{"GifAnimator"};
