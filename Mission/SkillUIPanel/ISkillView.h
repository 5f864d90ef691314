#pragma once

#include "Common/Database/ShopCategory.h"
#include "Common/PanelManager/IView.h"

#include <string_view>
#include <vector>

struct SkillInfo;

class ISkillUIController : public virtual IUIController
{
public:
    virtual void OnSkillCategorySelect(ShopCategory category) = 0;
    virtual void OnSkillSelect(std::string_view skillName) = 0;

    // Buys the next level, if the player has the points.
    virtual void OnSkillUpgrade(SkillInfo& skillInfo) = 0;
};

// Where the player spends skill points.
class ISkillView : public virtual IView
{
public:
    virtual void UpdateCategoryButtons(ShopCategory category) = 0;
    virtual void UpdateSkillList(const std::vector<SkillInfo*>& skills) = 0;
    virtual void UpdateSkill(SkillInfo& item) = 0;
};
