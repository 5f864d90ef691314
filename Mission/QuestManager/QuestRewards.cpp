#include "Mission/QuestManager/QuestRewards.h"

#include "Common/Clothes/ClothesInfo.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Player/ExpManager/IExpManager.h"
#include "Mission/RewardUI/IGameRewardView.h"

#include <fmt/format.h>

namespace
{
constexpr std::string_view OwedKey = "OwedQuestReward";
}

QuestRewards::QuestRewards() = default;
QuestRewards::~QuestRewards() = default;

void QuestRewards::Owe(const RewardContainer& reward)
{
    RewardContainer all = preferenceManager->LoadValue(OwedKey, RewardContainer());
    all.Add(reward);
    preferenceManager->SaveValue(OwedKey, all);
}

void QuestRewards::Pay()
{
    const RewardContainer reward = preferenceManager->LoadValue(OwedKey, RewardContainer());
    if (reward.rewardExp == 0 && reward.rewards.empty())
        return;
    preferenceManager->SaveValue(OwedKey, RewardContainer());
    if (!reward.rewards.empty())
    {
        std::vector<RewardItem> items;
        storageManager->GetUIRewardItems(reward.rewards, items);
        GiveItems(reward.rewards);
        gameRewardView->Open(items);
        gameRewardUIController->SetRewardForDouble(reward.rewards);
    }
    if (reward.rewardExp > 0)
    {
        expManager->AddExperience(static_cast<float>(reward.rewardExp));
        commonGameUIController->CreateInGameMessage(fmt::format("+{} EXP", reward.rewardExp), MessageType::Experience,
                                                    nullptr);
    }
    preferenceManager->EmergencySave();
}

void QuestRewards::GiveItems(const std::vector<QuestReward>& rewards)
{
    for (const auto& [name, count] : rewards)
    {
        const IInfo* info = databaseManager->Find(name);
        const bool isWeapon = dynamic_cast<const WeaponInfo*>(info);
        if (!isWeapon && !dynamic_cast<const ClothesInfo*>(info))
        {
            storageManager->ChangeItemCount(name, count);
            continue;
        }
        if (storageManager->IsItemBought(name))
            continue;
        storageManager->SetItemCount(name, 1);
        if (isWeapon && !slotsManager->IsItemEquipped(name))
            slotsManager->EquipItem(name);
    }
}
