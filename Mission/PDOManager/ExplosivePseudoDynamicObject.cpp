/*
 * Adds an explosion to the breaking of a prop. OnPDODestroy either explodes at once or starts an
 * effect, a sound and a routine that explodes after the delay. Explode sets off the explosion and
 * then switches the prop off. ResetPDO stops the effect and the sound, for which their handles are
 * kept as members.
 */
#include "Common/Database/ContentNames.h"
#include "Engine/Objects/Routine.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/PDOManager/HittablePseudoDynamicObject.h"

#include <utility>

// A prop that explodes some time after it broke.
class ExplosivePseudoDynamicObject final : public HittablePseudoDynamicObject
{
public:
    PDOType GetPDOType() const override { return PDOType::Explosive; }

    void Describe(Fields& fields) override
    {
        HittablePseudoDynamicObject::Describe(fields);
        fields("explosionType", explosionType)("explosionCenterOffset", explosionCenterOffset);
        fields("explosionDelay", explosionDelay)("onDelayEffect", onDelayEffect, ContentNames::Effect)(
            "onDelaySound", onDelaySound, ContentNames::Sound);
    }

protected:
    void ResetPDO() override
    {
        services.vfxManager->StopEffect(delayEffect);
        // The id is cleared in the same step, so a second reset cannot stop a sound that is no
        // longer this prop's. A prop that never broke passes -1.
        services.soundManager->Stop(std::exchange(delaySoundID, -1));
        HittablePseudoDynamicObject::ResetPDO();
    }

    void OnPDODestroy() override
    {
        // A delay of zero or less skips the effect and the sound as well.
        if (explosionDelay <= 0.0f)
            return Explode();
        delayEffect.Set(onDelayEffect, &Object());
        services.vfxManager->PlayEffect(delayEffect);
        delaySoundID = services.soundManager->Play(onDelaySound, Object(), 1.0f);
        StartRoutine(ExplodeLater()); // ends with a reset, which switches the object off
    }

private:
    Routine ExplodeLater()
    {
        co_await Wait::Seconds(explosionDelay);
        Explode();
    }

    void Explode()
    {
        // The explosion is put down to whoever hit the prop last, and a hit during the delay still
        // changes that.
        services.explosionManager->InitExplosion(LastHitID(), explosionType,
                                                 Object().ToWorldPoint(explosionCenterOffset));
        TogglePDO(false);
    }

    // Set by designers
    ExplosionType explosionType = ExplosionType::Grenade;
    // It is in the prop's own space, so the centre of the explosion moves and turns with the prop.
    Vector3 explosionCenterOffset;
    float explosionDelay = 0.0f; // seconds
    std::string onDelayEffect = "None";
    std::string onDelaySound = "None";

    ParentedVFXParameters delayEffect;
    int delaySoundID = -1;
};
static const ComponentClass<ExplosivePseudoDynamicObject> componentClass{"ExplosivePseudoDynamicObject"};
