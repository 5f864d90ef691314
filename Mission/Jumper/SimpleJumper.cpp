#include "Mission/Jumper/SimpleJumper.h"

#include "Common/Database/ContentNames.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Jumper/IJumperManager.h"

static const ComponentClass<SimpleJumper> jumperClass{"SimpleJumper"};
static const ComponentClass<JumperHelper> helperClass{"JumperHelper"};

void SimpleJumper::Describe(Fields& fields)
{
    fields("forceMultipler", forceMultipler)("forceDirection", forceDirection);
    fields("jumpSound", jumpSound, ContentNames::Sound)("liveEffectType", liveEffectType, ContentNames::Effect);
}

void SimpleJumper::Init(IJumperManager& jumperManager, IVFXManager& vfxManager)
{
    manager = &jumperManager;
    effects = &vfxManager;
    effect.Set(liveEffectType, &Object());
}

void SimpleJumper::ToggleJumper(bool on)
{
    if (on)
        effects->PlayEffect(effect);
    else
        effects->StopEffect(effect);
    Object().SetActive(on);
}

Vector3 SimpleJumper::GetForceDirection() const
{
    return (Object().Rotation() * forceDirection).Normalised();
}

void SimpleJumper::TriggerEntered(Collider& collider)
{
    if (manager)
        manager->JumperTriggerEnter(*this, collider);
}

void JumperHelper::Describe(Fields& fields)
{
    fields("jumpers", jumpers);
}
