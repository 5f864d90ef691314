/*
 * Declares the list button that shows one skill and can be selected by a scroll. Init must come
 * first, since drawing progress and clicking read the skill it stores. The scroll works through
 * IScrollSelectable, the skill view through the other methods.
 */
#pragma once

#include "Common/SelectingScroll/SelectingScroll.h"
#include "Engine/Interface/SpriteImage.h"
#include "Mission/SkillUIPanel/RadialImageProgressBar.h"

struct SkillInfo;

// A skill in the list.
class SkillViewButton final : public Component, public IScrollSelectable
{
public:
    void Init(const SkillInfo& newInfo, const Delegate<std::string_view>& newOnClick);
    void Refresh(bool isSelected);
    void ShowProgress();
    const SkillInfo* Info() const { return info; }

    void SetSelected(bool isSelected, bool callOnClick) override;
    LayoutRect* GetTransform() const override { return Object().Get<LayoutRect>(); }

    void Describe(Fields& fields) override;

private:
    void Click();

    Ref<SpriteImage> imageOff;
    Ref<SpriteImage> imageOn;
    Ref<SpriteImage> background;
    Ref<SceneObject> selected;
    Ref<RadialImageProgressBar> progressBar; // how much of the skill is bought

    // Not owned; the skill must outlive its use here.
    const SkillInfo* info = nullptr;
    Delegate<std::string_view> onClick;
};
