/*
 * Builds a catalogue of skills from the database and answers the skill view's requests from it.
 * Database items, one for each level, are gathered into one SkillInfo for each stat type and
 * sorted for display. Choosing a category reads from storage which levels are bought and hands the
 * view pointers into the catalogue; choosing a skill or buying a level then works on those same
 * objects. The catalogue owns them, so the view's pointers last only as long as this controller.
 */
#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/ShopPreviewManager/ShopPreviewAnimationInfo.h"
#include "Common/Stats/StatSkillInfo.h"
#include "Common/Stats/StatTypeInfo.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/SkillUIPanel/ISkillView.h"
#include "Mission/SkillUIPanel/SkillInfo.h"
#include "Mission/SkillUIPanel/SkillNames.h"

#include <algorithm>
#include <map>
#include <memory>

// Knows all skills and sells their levels.
class SkillUIController final : public BaseUIController, public ISkillUIController, public IPostResolved
{
public:
    using PostResolveDependency = Types<IDatabaseManager, IStorageManager>;

    void PostResolved() override;
    void OnOpen() override;
    void OnClose() override;
    void OnSkillCategorySelect(ShopCategory category) override;
    void OnSkillSelect(std::string_view skillName) override;
    void OnSkillUpgrade(SkillInfo& skillInfo) override;

private:
    using Skills = std::vector<std::unique_ptr<SkillInfo>>;

    void AddLevel(Skills& skills, const StatSkillInfo& entry);
    void CheckSkillCurrentLevel(SkillInfo& skill) const;

    Inject<ISkillView> skillShopView;
    Inject<IDatabaseManager> databaseManager;
    Inject<IStorageManager> storageManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IAdsManager> adsManager;

    ShopCategory selectedCategory = ShopCategory::SkillPower;
    // Held by pointer, so sorting or growing a list moves no SkillInfo that the view points to.
    std::map<ShopCategory, Skills> itemsByCategory;
};
static const ComponentClass<SkillUIController> componentClass{"SkillUIController", Singleton};

void SkillUIController::PostResolved()
{
    using enum ShopCategory;
    for (const ShopCategory category :
         {SkillCommon, SkillPower, SkillDefence, SkillStamina, SkillCarControl, SkillMeleeWeapon, SkillPistols,
          SkillRifles, SkillSubMachineGuns, SkillMachineGuns, SkillLaunchers, SkillShotguns, SkillUniqeGuns, EyeLaser})
    {
        Skills& skills = itemsByCategory[category];
        for (const StatSkillInfo* entry : databaseManager->GetAllInfoByShopCategory<StatSkillInfo>(category))
            AddLevel(skills, *entry);
        // CheckSkillCurrentLevel and NextUpgrade both depend on ascending levels.
        for (const auto& skill : skills)
            std::ranges::sort(skill->upgradeInfos, {}, &SkillUpgradeInfo::level);
        // Stable, so skills of equal sortWeight keep the order in which the database gave them.
        std::ranges::stable_sort(skills, {}, [](const auto& skill) { return skill->skillType->sortWeight; });
    }
}

// The first item met of a skill supplies its texts, icons and pose; later ones add only a level
// and a price. Items that are no level or have no known stat type are left out. "Stat/MaxHP/lvl1"
// and "Stat/MaxHP/lvl2" with the same statTypeName give one SkillInfo with two upgradeInfos.
void SkillUIController::AddLevel(Skills& skills, const StatSkillInfo& entry)
{
    const std::optional<int> level = SkillNames::LevelOf(entry.GetName());
    const auto* type = databaseManager->FindInfo<StatTypeInfo>(entry.statTypeName);
    if (!level || !type)
        return;
    auto skill = std::ranges::find(skills, type, [](const auto& known) { return known->skillType; });
    if (skill == skills.end())
    {
        skills.push_back(std::make_unique<SkillInfo>(
            SkillInfo{.name = entry.statTypeName,
                      .skillType = type,
                      .shopPreviewAnim = databaseManager->FindInfo<ShopPreviewAnimationInfo>(entry.shopPreviewAnim),
                      .captionKey = entry.titleKey,
                      .descrKey = entry.descriptionKey,
                      .iconOff = entry.icon ? entry.icon : entry.iconOn,
                      .iconOn = entry.iconOn ? entry.iconOn : entry.icon,
                      .background = entry.background}));
        // push_back may have moved the list, which leaves the old iterator unusable.
        skill = skills.end() - 1;
    }
    (*skill)->upgradeInfos.push_back({*level, entry.currencyPrice});
}

// Since levels ascend, the last hit is the highest: of levels 1, 2 and 3 with 1 and 2 bought, the
// result is 2. With none bought it is 0.
void SkillUIController::CheckSkillCurrentLevel(SkillInfo& skill) const
{
    skill.currentUpgrade = 0;
    for (const SkillUpgradeInfo& upgrade : skill.upgradeInfos)
        if (storageManager->IsItemBought(SkillNames::OfLevel(skill.name, upgrade.level)))
            skill.currentUpgrade = upgrade.level;
}

void SkillUIController::OnOpen()
{
    // The banner stays hidden while the panel is open; OnClose brings it back.
    adsManager->ToggleBanner(false);
    BaseUIController::OnOpen();
    if (adsManager->IsInterstitialReady())
        adsManager->ShowInterstitial();
}

void SkillUIController::OnClose()
{
    adsManager->ToggleBanner(true);
    BaseUIController::OnClose();
}

void SkillUIController::OnSkillCategorySelect(ShopCategory category)
{
    selectedCategory = category;
    skillShopView->UpdateCategoryButtons(category);
    // A category outside the list in PostResolved has no entry, so the shown skills stay as they
    // are.
    const auto found = itemsByCategory.find(category);
    if (found == itemsByCategory.end())
        return;
    std::vector<SkillInfo*> skills;
    for (const auto& skill : found->second)
    {
        CheckSkillCurrentLevel(*skill);
        skills.push_back(skill.get());
    }
    skillShopView->UpdateSkillList(skills);
}

void SkillUIController::OnSkillSelect(std::string_view skillName)
{
    // Bought levels are not read again here; an unknown name changes nothing.
    for (const auto& skill : itemsByCategory[selectedCategory])
        if (skill->name == skillName)
            return skillShopView->UpdateSkill(*skill);
}

void SkillUIController::OnSkillUpgrade(SkillInfo& skillInfo)
{
    // Points into upgradeInfos, which CheckSkillCurrentLevel leaves alone, so the last event below
    // still sends the price of the level just bought.
    const SkillUpgradeInfo* upgrade = skillInfo.NextUpgrade();
    if (!upgrade || storageManager->SkillPoints() < upgrade->price)
        return;
    // Paid before the view is updated, so that it judges the next price by what is left: 5 points
    // less a price of 3 leaves 2.
    storageManager->SetSkillPoints(storageManager->SkillPoints() - upgrade->price);
    const std::string item = SkillNames::OfLevel(skillInfo.name, upgrade->level);
    storageManager->SetItemCount(item, 1);
    slotsManager->EquipItem(item);
    CheckSkillCurrentLevel(skillInfo);
    skillShopView->UpdateSkill(skillInfo);
    if (!skillInfo.NextUpgrade())
        gameStatisticsManager->SendEvent(GameStatisticsType::FullSkill, 1);
    gameStatisticsManager->SendEvent(GameStatisticsType::SpendSP, upgrade->price);
}
