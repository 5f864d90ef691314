#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Maths/Quaternion.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelView.h"
#include "Mission/QuestManager/RewardContainer.h"

class QuestCheck;
class QuestStartPointMark;

struct QuestDependency
{
    std::string quest = "None"; // must be finished

    void Describe(Fields& fields) { fields("quest", quest); }
};

// A mission, as designers made it: its tasks, and what it gives. What the player has achieved in it is QuestProgress.
class Quest final : public Asset
{
public:
    // How the player stands where it begins.
    Vector3 StartPosition() const;
    Quaternion StartRotation() const;

    int MaxStars() const { return isStarable ? starThresholds.MaxStars() : 0; }

    void Check(QuestCheck& check) const;
    void Describe(Fields& fields) override;

    std::string questId = "None";
    Ref<SceneObject> tasksPrefab; // its children are the tasks, in their order, and the start point
    std::string titleKey;
    std::string descritionKey;
    std::string analyticId = "none";

    std::vector<QuestDependency> questDependency;
    bool lockChangeWeapon = false;
    bool isRepeatable = false;
    bool isNeedTeleportToStartPoint = false; // when it is started from the map, or begun anew
    bool dontShowStartOffer = false;         // starts as soon as the player is there
    bool needPreparation = true;             // in the shop
    bool needGetOutFromVehicle = false;      // cannot be started at the wheel
    bool useFailInRateUs = false;            // the player may also be asked for his opinion after a failure

    std::vector<RewardContainer> rewardContainers; // of a repeatable quest for each time, the last one for all later
    bool isStarable = false;                       // rewards go by the stars instead
    StarThresholdContainer starThresholds;
    WeaponOfferContainer weaponOfferContainer; // after the first time; may name nothing

private:
    const QuestStartPointMark* StartPoint() const;
};
