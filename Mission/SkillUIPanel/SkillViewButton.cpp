/*
 * Draws one skill in the list and reports clicks on it by name. Init ties the button to a skill
 * and can be called again when the button is reused; Refresh and ShowProgress redraw the selection
 * and the bought share. Click changes no look itself, but leaves the answer to its handler.
 */
#include "Mission/SkillUIPanel/SkillViewButton.h"

#include "Engine/Animation/Animator.h"
#include "Mission/SkillUIPanel/SkillInfo.h"

static const ComponentClass<SkillViewButton> componentClass{"SkillViewButton"};

void SkillViewButton::Describe(Fields& fields)
{
    fields("imageOff", imageOff)("imageOn", imageOn)("background", background);
    fields("selected", selected)("progressBar", progressBar);
    fields.Operation("Click", &SkillViewButton::Click);
}

void SkillViewButton::Init(const SkillInfo& newInfo, const Delegate<std::string_view>& newOnClick)
{
    info = &newInfo;
    onClick = newOnClick;
    imageOff->SetSprite(info->iconOff);
    imageOn->SetSprite(info->iconOn);
    background->SetSprite(info->background);
    background->Object().SetActive(info->background);
    ShowProgress();
}

void SkillViewButton::Refresh(bool isSelected)
{
    selected->SetActive(isSelected);
    imageOff->SetEnabled(!isSelected);
    imageOn->SetEnabled(isSelected);
    // An animator is optional.
    if (auto* animator = Object().Get<Animator>())
        animator->SetBool(AnimatorHash("Selected"), isSelected);
}

void SkillViewButton::ShowProgress()
{
    progressBar->SetValue(static_cast<float>(info->currentUpgrade), static_cast<float>(info->upgradeInfos.size()));
}

void SkillViewButton::Click()
{
    onClick(info->name);
}

void SkillViewButton::SetSelected(bool isSelected, bool callOnClick)
{
    // The click goes out before this button is redrawn, so Refresh has the last word on its look.
    if (callOnClick)
        Click();
    Refresh(isSelected);
}
