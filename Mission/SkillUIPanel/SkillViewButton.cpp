#include "Mission/SkillUIPanel/SkillViewButton.h"

#include "Mission/SkillUIPanel/SkillInfo.h"

static const ComponentClass<SkillViewButton> componentClass{"SkillViewButton"};

void SkillViewButton::Describe(Fields& fields)
{
    fields("image", image)("selected", selected)("progressBar", progressBar);
    fields.Operation("Click", &SkillViewButton::Click);
}

void SkillViewButton::Init(const SkillInfo& newInfo, const Delegate<std::string_view>& newOnClick)
{
    info = &newInfo;
    onClick = newOnClick;
    image->SetSprite(info->icon);
    ShowProgress();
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
    if (callOnClick)
        Click();
    Refresh(isSelected);
}
