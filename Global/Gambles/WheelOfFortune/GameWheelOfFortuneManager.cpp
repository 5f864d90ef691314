/*
 * Decides when the wheel comes up during play, and gives what it wins. SlowUpdate first settles a
 * prize still owed, and otherwise opens a wheel once the timer, the ads and the player's leisure
 * allow it. OpenPanel picks the prize before the wheel turns and keeps it in currentReward;
 * StopFortuneWheel writes it down as owed. GetReward leads to AddReward, perhaps by way of an ad,
 * which empties currentReward, cancels the debt, puts the items into storage and shows them.
 */
#include "Global/Gambles/WheelOfFortune/GameWheelOfFortuneManager.h"

#include "Common/Clothes/ClothesInfo.h"
#include "Common/Database/ContentNames.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Device/Device.h"
#include "Engine/Input/Input.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/Sprite.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/Time.h"
#include "Global/Gambles/WheelOfFortune/WheelItemsMaker.h"

#include <algorithm>
#include <utility>

static const ComponentClass<GameWheelOfFortuneManager> componentClass{"GameWheelOfFortuneManager", Singleton};

namespace
{
constexpr float WheelExtraTime = 5.0f; // seconds after another pop-up
constexpr std::string_view OwedPrizeKey = "OwedWheelPrize";

// Grenades and the like, of which the player has as many as rounds.
const RangeWeaponInfo* AsConsumableWeapon(const IInfo* info)
{
    // The cast turns null into null, so a name that was not found simply counts as no consumable.
    const auto* weapon = dynamic_cast<const RangeWeaponInfo*>(info);
    return weapon && weapon->isConsumableWeapon ? weapon : nullptr;
}

// Rounds up: 5 rounds in clips of 3 make (5 + 2) / 3 * 3 = 6. A clip size of 0 leaves the number
// as it is and avoids a division by zero.
int InWholeClips(int rounds, int clipSize)
{
    return clipSize > 0 ? (rounds + clipSize - 1) / clipSize * clipSize : rounds;
}
}

void GameWheelOfFortuneManager::Describe(Fields& fields)
{
    fields("database", database)("firstPeriodForGameWheel", firstPeriodForGameWheel);
    fields("periodForGameWheel", periodForGameWheel)("sound", sound, ContentNames::Sound);
}

// When it comes

void GameWheelOfFortuneManager::Frame()
{
    slowUpdateProc.ProceedOnFixedUpdate(Time::UnscaledDelta());
}

void GameWheelOfFortuneManager::SlowUpdate()
{
    // Must stay first: it also checks that there is a database, which FindOwedPrize and OpenPanel
    // use without a check.
    if (IsDisturbing())
        return;
    if (const WheelReward* prize = FindOwedPrize())
    {
        currentReward = prize;
        return AddReward(false);
    }
    if (!CanOpen())
        return;
    // The flag is set only after the panel has opened, so while the first wheel opens
    // IsFirstPlayed still says false. From then on Period gives the regular time.
    OpenPanel();
    gameWheelOfFortuneTimeManager->SetFirstGamePlayed(true);
}

bool GameWheelOfFortuneManager::IsDisturbing() const
{
    return !database || hasBlock || !playerLeisure->HasLeisure();
}

bool GameWheelOfFortuneManager::CanOpen() const
{
    if (gameWheelOfFortuneTimeManager->GetWheelTimer() < Period() || !Input::HasFocus())
        return false;
    const InterstitialState ad = adsManager->GetInterstitialState();
    // A cooldown holds the wheel back. An ad that is not available does so only while there is a
    // network; offline the wheel comes without one.
    return ad != InterstitialState::Cooldown && (ad != InterstitialState::NotAvailable || !Device::HasNetwork());
}

void GameWheelOfFortuneManager::AddExtraTimeIfNeeded()
{
    // With a period of 240, a timer at 238 goes back to 235 and so leaves 5 seconds, as does one
    // at 300. A timer at 200 is left alone.
    if (Period() - gameWheelOfFortuneTimeManager->GetWheelTimer() < WheelExtraTime)
        gameWheelOfFortuneTimeManager->AddExtraTime(Period() - WheelExtraTime);
}

void GameWheelOfFortuneManager::OpenPanel()
{
    interstitialShowed = false;
    // Reset before the choice, so if no prize is found the next try waits a full period instead of
    // a second.
    gameWheelOfFortuneTimeManager->ResetWheelTimer();
    const int cellCount = gameWheelOfFortuneView->GetItemsSize();
    WheelItemsMaker maker(*database, cellCount > 0 ? cellCount : MaxItems, *storageManager);
    const int id = maker.ChooseReward(selectedItems);
    if (id < 0)
        return;
    // Read long after maker is gone, so the cells have to point at rewards that outlive it.
    currentReward = maker.Cells()[id];
    std::vector<WheelItemData> items;
    for (const WheelReward* cell : maker.Cells())
        items.push_back({cell->itemSprite, cell->reward.count});
    gameWheelOfFortuneView->SetItems(items);
    gameWheelOfFortuneView->Open(id, currentReward->consumable);
}

void GameWheelOfFortuneManager::StartWheel()
{
    gameWheelOfFortuneView->RunWheel();
    adsManager->ShowInterstitial();
    interstitialShowed = true;
}

// The prize

// It is the player's from now on, though the game may end before he takes it.
void GameWheelOfFortuneManager::StopFortuneWheel()
{
    if (!currentReward)
        return;
    preferenceManager->SaveValue(OwedPrizeKey, currentReward->reward);
    preferenceManager->EmergencySave();
}

const WheelReward* GameWheelOfFortuneManager::FindOwedPrize() const
{
    // Compared by name and count, since a pointer doesn't survive a restart. A prize that has
    // since left the database, or changed its count, finds no match and is not given. Reward()
    // stands for no debt and so relies on a count of 0 or less.
    const Reward owed = preferenceManager->LoadValue(OwedPrizeKey, Reward());
    for (const std::vector<WheelReward>* prizes : {&database->hardRewards, &database->rewards})
        for (const WheelReward& prize : *prizes)
            if (owed.count > 0 && prize.reward.rewardName == owed.rewardName && prize.reward.count == owed.count)
                return &prize;
    return nullptr;
}

void GameWheelOfFortuneManager::GetReward(bool doubleReward)
{
    // If no ad is ready, a wish for double still gets the single prize at once.
    if (!doubleReward || !IsRewardReady())
        return AddReward(false);
    adsManager->RunRewardAds(
        [self = Ref(this)](AdsResult result)
        {
            if (self)
                self->AddReward(result == AdsResult::Finished);
        },
        true);
}

void GameWheelOfFortuneManager::AddReward(bool hasDouble)
{
    // Taken and emptied in one step, so a second call, from another press or a late ad, gives
    // nothing.
    const WheelReward* prize = std::exchange(currentReward, nullptr);
    if (!prize)
        return; // it was given
    soundManager->PlayOneShotUI(sound);
    preferenceManager->SaveValue("WheelOfFortuneTimerKeyGame", DateTime::Now());
    preferenceManager->SaveValue(OwedPrizeKey, Reward());

    std::vector<RewardItem> rows;
    const IInfo* info = databaseManager->Find(prize->reward.rewardName);
    // Weapons and clothes are things to own once, so doubling the count would be no use; they get
    // doubleReward instead. Consumable weapons are left out of this, because they count as rounds.
    const bool isSingle =
        !AsConsumableWeapon(info) && (dynamic_cast<const WeaponInfo*>(info) || dynamic_cast<const ClothesInfo*>(info));
    Give(prize->reward, prize->itemSprite, hasDouble && !isSingle, rows);
    if (hasDouble && isSingle && prize->doubleReward.count > 0)
        Give(prize->doubleReward, prize->doubleItemSprite, false, rows);
    // Ammunition does double, even where the gun itself does not: 30 rounds become 60.
    if (const auto* gun = dynamic_cast<const RangeWeaponInfo*>(info); gun && prize->includeAmmo)
        storageManager->ChangeItemCount(gun->ammoType, prize->ammoCount * (hasDouble ? 2 : 1));
    preferenceManager->EmergencySave();
    // An owed prize is given with no wheel open, so there may be nothing to close.
    if (IsWheelActive())
        gameWheelOfFortuneView->Close();
    gameRewardView->Open(rows);
}

void GameWheelOfFortuneManager::Give(const Reward& reward, Sprite* icon, bool isDoubled, std::vector<RewardItem>& rows)
{
    Reward given = reward;
    given.count *= isDoubled ? 2 : 1;
    if (const RangeWeaponInfo* weapon = AsConsumableWeapon(databaseManager->Find(given.rewardName)))
    {
        // The weapon itself is held once; how many the player has is kept as rounds of its
        // ammoType. With clips of 4, a doubled prize of 5 adds 12 rounds.
        if (!storageManager->IsItemBought(given.rewardName))
            storageManager->SetItemCount(given.rewardName, 1);
        storageManager->ChangeItemCount(weapon->ammoType, InWholeClips(given.count, weapon->cartridgeClipSize));
    }
    else
        storageManager->ChangeItemCount(given.rewardName, given.count);
    rows.push_back(MakeRow(given, icon));
}

RewardItem GameWheelOfFortuneManager::MakeRow(const Reward& reward, Sprite* icon) const
{
    std::vector<RewardItem> rows;
    storageManager->AddUIRewardItem(reward, rows);
    // If storage has no row for the reward, at least the amount is shown. The wheel's own sprite,
    // where set, takes the place of storage's icon.
    RewardItem row = rows.empty() ? RewardItem{.amount = reward.count} : rows.front();
    if (icon)
        row.icon = icon;
    return row;
}
