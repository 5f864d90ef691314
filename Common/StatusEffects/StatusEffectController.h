/*
 * Keeps the state of one effect on one target and tells the target's owner when it ends.
 * InitStatusEffect must come first, as info and the dialer are null until then; it also clears
 * what an earlier use left behind. Derived kinds supply ResetStatusEffect and
 * FixedUpdateStatusEffect, and reach the owner through Receiver.
 */
#pragma once

#include "Common/StatusEffects/IStatusEffectController.h"
#include "Common/StatusEffects/IStatusEffectReceiverManager.h"
#include "Common/StatusEffects/StatusEffectInfo.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Objects/Component.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

// What all effects share. Each kind has its own values from designers, and its own record for the target's owner.
template <class InfoType, class StuffType>
class StatusEffectController : public IStatusEffectController
{
public:
    int TargetID() const override { return stuff.targetID; }
    int OwnerID() const override { return stuff.ownerID; }
    const InfoType& Info() const override { return *info; }
    bool IsComplete() const override { return isComplete; }
    const std::string& GetStatusEffectType() const override { return info->statusEffectName; }

    void InitStatusEffect(int targetID, int ownerID, const StatusEffectInfo& newInfo, IUniversalDialer& newDialer,
                          const Vector3&) override
    {
        // Throws std::bad_cast for an info of another kind. Only its address is kept, so the info
        // must outlive its use here.
        info = &dynamic_cast<const InfoType&>(newInfo);
        universalDialer = &newDialer;
        stuff = {};
        stuff.targetID = targetID;
        stuff.ownerID = ownerID;
        isComplete = false;
    }

    void UpdateStatusEffect() override {}

    void RemoveStatusEffect() override
    {
        // Set before the owner is told, so a Tick whose hit ended the effect can notice it.
        isComplete = true;
        Receiver().RemoveStatusEffect(stuff);
    }

protected:
    IStatusEffectReceiverManager& Receiver() const
    {
        return universalDialer->Dial<IStatusEffectReceiverManager>(stuff.targetID, true);
    }

    const InfoType* info = nullptr;
    IUniversalDialer* universalDialer = nullptr;
    StuffType stuff;
    bool isComplete = false;
};
