#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/QuestManager/RewardContainer.h"

class ICommonGameUIController;
class IDatabaseManager;
class IExpManager;
class IGameRewardUIController;
class IGameRewardView;
class IPreferenceManager;
class ISlotsManager;
class IStorageManager;

// Pays for quests. What is owed is saved until it is paid, so that it survives the end of the game.
class QuestRewards
{
public:
    QuestRewards();
    ~QuestRewards();

    // For later: while the player looks at his stars.
    void Owe(const RewardContainer& reward);

    // What is owed, if anything.
    void Pay();

    // Weapons and clothes only to who has none. Weapons are equipped.
    void GiveItems(const std::vector<QuestReward>& rewards);

private:
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<IDatabaseManager> databaseManager;
    Inject<IExpManager> expManager;
    Inject<IGameRewardUIController> gameRewardUIController;
    Inject<IGameRewardView> gameRewardView;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IStorageManager> storageManager;
};
