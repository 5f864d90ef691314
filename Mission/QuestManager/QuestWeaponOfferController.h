#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Maths/Ranges.h"
#include "Engine/Time/DateTime.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelView.h"

#include <functional>

class IDatabaseManager;
class IGameStatisticsManager;
class IPlayerManager;
class IPlayerPhoneManager;
class IPreferenceManager;
class ISlotsManager;
class IStatsManager;
class IStorageManager;
class ITimeManager;
class RangeWeaponInfo;
struct PlayerEventParametrs;

// Calls the player now and then, so that he tries a weapon in a quest that is better than one that he carries. After
// the quest he can have it for less.
class QuestWeaponOfferController
{
public:
    QuestWeaponOfferController();
    ~QuestWeaponOfferController();

    // accept: what the player's yes on the phone does.
    void Init(std::function<void()> accept);

    // In each frame while no quest runs.
    void UpdateProcess();

    // Also when the player dies: then he may want a better one.
    void TryToCreateIncomingCall();

    // The quest in which the weapon is tried has ended: the next call comes after a pause.
    void CompleteQuest();

    // A new one when the player has the weapon by now. None when there is nothing better for him.
    const WeaponOfferContainer* GetOfferContainer();

    // Another weapon, where there is one.
    void TryToChangeWeaponOffer();

    // Empty without an offer.
    std::string GetWeaponName() const;

    void Describe(Fields& fields);

private:
    bool CreateNewOffer();
    const RangeWeaponInfo* ChooseWeapon() const;
    float Rate(const RangeWeaponInfo& weapon) const;
    float UsageFactor(std::string_view weapon) const;
    float StatFactor(std::string_view stat) const;

    DateTime Now() const;

    // Until the next call may come; negative when it may.
    float GetSeconds() const;

    // Set by designers
    float delayRandomWeaponQuest = 5.0f; // seconds until the phone rings
    float hoursBetweenOffers = 24.0f;
    RangedFloat offer; // the part taken off the price, 0 to 1

    Inject<IDatabaseManager> databaseManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IPlayerPhoneManager> playerPhoneManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IStatsManager> statsManager;
    Inject<IStorageManager> storageManager;
    Inject<ITimeManager> timeManager;

    std::function<void()> questAction;
    std::vector<const RangeWeaponInfo*> weaponsList; // all that can be offered
    WeaponOfferContainer weaponOfferContainer;       // names nothing without an offer
    float timer = 0.0f;                              // seconds of game time until the next try
};
