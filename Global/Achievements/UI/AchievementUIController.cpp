#include "Bindero/Core/Inject.h"
#include "Common/Database/ContentNames.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/Sprite.h"
#include "Global/Achievements/UI/AchievementItemInfo.h"
#include "Global/Achievements/UI/IAchievementsView.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/RewardUIGlobal/IMenuRewardView.h"
#include "Global/Storage/IStorageManager.h"

#include <algorithm>
#include <utility>

// The picture of a reward on this screen, in place of the one that it has elsewhere.
struct RewardIcon
{
    std::string rewardName = "None";
    Sprite* icon = nullptr;

    void Describe(Fields& fields) { fields("rewardName", rewardName, ContentNames::Item)("icon", icon); }
};

class AchievementUIController final : public BaseUIController, public IAchievementUIController, public IPostResolved
{
public:
    using PostResolveDependency = Types<IGameStatisticsManager, IAchievementManager, ILocalizationManager>;

    void PostResolved() override
    {
        for (const AchievementInfo* data : achievementManager->GetAchievements())
        {
            AchievementItemInfo& info = infos.emplace_back();
            info.data = data;
            Load(info);
        }
        for (const AchievementItemInfo& info : infos)
            achievementsView->CreatePanel(info);
    }

    void OnOpen() override
    {
        BaseUIController::OnOpen();
        UpdateView();
    }

    void UpdateView() override
    {
        for (AchievementItemInfo& info : infos)
        {
            Load(info);
            achievementsView->UpdatePanel(info);
        }
        achievementsView->RefreshView();
        if (lastRewardedType != GameStatisticsType::None)
            achievementsView->ViewAchievement(std::exchange(lastRewardedType, GameStatisticsType::None));
    }

    const AchievementItemInfo* GetInfoByType(GameStatisticsType type) const override
    {
        const auto found =
            std::ranges::find(infos, type, [](const AchievementItemInfo& info) { return info.data->type; });
        currentType = found == infos.end() ? GameStatisticsType::None : type;
        return found == infos.end() ? nullptr : &*found;
    }

    void GetReward() override
    {
        if (currentType == GameStatisticsType::None)
            return;
        const GameStatisticsType type = currentType;
        std::vector<RewardItem> items;
        GetRewards(achievementManager->CollectReward(type), items);
        for (AchievementItemInfo& info : infos)
            Load(info);
        lastRewardedType = type;
        achievementsView->ViewAchievement(type);
        mainUIView->SetRewardsCount(AllowRewardsCount());
        rewardView->Open(items);
    }

    std::vector<RewardItem> GetUIRewardItems(GameStatisticsType type, bool checkLevel) const override
    {
        std::vector<RewardItem> items;
        const AchievementItemInfo* info = GetInfoByType(type);
        if (!info)
            return items;
        const int count = static_cast<int>(info->data->levels.size());
        const int end = checkLevel ? info->currentLevel : info->rewardLevel + 1;
        for (int i = info->rewardLevel; i < std::min(end, count); ++i)
            GetRewards(info->data->levels[i].items, items);
        return items;
    }

    int AllowRewardsCount() const override
    {
        return static_cast<int>(std::ranges::count_if(achievementManager->GetAchievements(),
                                                      [this](const AchievementInfo* info)
                                                      {
                                                          return achievementManager->GetRewardLevelByType(info->type) <
                                                                 achievementManager->GetCurrentLevelByType(info->type);
                                                      }));
    }

    void Describe(Fields& fields) override { fields("rewardIcons", rewardIcons); }

private:
    void GetRewards(const std::vector<AchievementReward>& rewards, std::vector<RewardItem>& items) const
    {
        for (const Reward& reward : rewards)
        {
            const size_t before = items.size();
            storageManager->AddUIRewardItem(reward, items); // adds none for what has no picture, such as a level
            const auto own = std::ranges::find(rewardIcons, reward.rewardName, &RewardIcon::rewardName);
            if (own != rewardIcons.end() && items.size() > before)
                items.back().icon = own->icon;
        }
    }

    void Load(AchievementItemInfo& info) const
    {
        const AchievementInfo& data = *info.data;
        info.title = localizationManager->Translate(data.achievementName);
        info.description = localizationManager->Translate(data.descriptionKey);
        info.rate = static_cast<int>(gameStatisticsManager->GetRate(data.type));
        info.currentLevel = achievementManager->GetCurrentLevelByType(data.type);
        info.rewardLevel = achievementManager->GetRewardLevelByType(data.type);
        if (!data.levels.empty())
            info.nextLevelRate = data.levels[std::min<size_t>(info.currentLevel, data.levels.size() - 1)].rate;
    }

    std::vector<RewardIcon> rewardIcons; // set by designers

    Inject<IAchievementManager> achievementManager;
    Inject<IAchievementsView> achievementsView;
    Inject<ILocalizationManager> localizationManager;
    Inject<IMenuRewardView> rewardView;
    Inject<IMainUIView> mainUIView;
    Inject<IStorageManager> storageManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;

    std::vector<AchievementItemInfo> infos;                            // panels keep references to them
    mutable GameStatisticsType currentType = GameStatisticsType::None; // whose reward the button takes
    GameStatisticsType lastRewardedType = GameStatisticsType::None;    // shown once more when the screen opens again
};
static const ComponentClass<AchievementUIController> componentClass{"AchievementUIController", Singleton};
