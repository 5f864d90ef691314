#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Objects/SceneObject.h"

// Points at something new, once in the life of the game.
class BaseTip final : public Component
{
public:
    // needShow: it waits for its moment, else it is gone.
    void Init(bool needShow);
    void ActivateAnimationElement();
    void CloseTip();
    void OnClick() { Object().SetActive(shouldActivate); } // a press before its moment doesn't count

    const std::string& GetTipName() const { return tipName; }

    void Describe(Fields& fields) override;
    void Frame() override;

private:
    // Set by designers
    Ref<SceneObject> animationElement;
    Ref<Animator> animator;
    std::string tipName; // also the key under which it is kept that it was shown

    const int animationStateHash = AnimatorHash("NeedAnimate");
    bool shouldActivate = false; // still waits
};
