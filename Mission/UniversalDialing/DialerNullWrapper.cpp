#include "Common/StatusEffects/IStatusEffectReceiverManager.h"
#include "Mission/Ability/Kick/IKickableManager.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/Ability/Telekinesis/ITelekinesisReactable.h"
#include "Mission/Battlefield/IBattlefieldReact.h"
#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/Jumper/IJumperReactableManager.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnterManager.h"
#include "Mission/UniversalDialing/DynamicObject/IDynamicObjectHolder.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/UniversalDialing/MeleeHitReceiver/IMeleeHitReceiverManager.h"
#include "Mission/Vehicle/JumpAside/IEvadeCarCollision.h"
#include "Mission/VoidZone/IVoidZoneReactable.h"

namespace
{
class DialerNullWrapper final : public IHitReceiverManager,
                                public IMeleeHitReceiverManager,
                                public ICollisionEnterManager,
                                public IExplodableManager,
                                public IAerostatAttacherManager,
                                public IBattlefieldReact,
                                public IKickableManager,
                                public IRopeDraggableManager,
                                public IDynamicObjectHolder,
                                public IJumperReactableManager,
                                public IStatusEffectReceiverManager,
                                public IEvadeCarCollision,
                                public IVoidZoneReactable,
                                public ITelekinesisReactable
{
public:
    bool IsContainsParentId(int) const override { return false; }
    bool GetChildrensIds(int, std::vector<int>& ids) const override
    {
        ids.clear();
        return false;
    }
    bool IsContainsChildId(int) const override { return false; }

    void Hit(const HitParams&) override {}
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return false; }
    void HitMelee(const HitParams&) override {}
    void CollisionEnter(int, int, const Collision&) override {}
    void Explode(int, int, const Vector3&, const Vector3&, float, DamageType, float, ForceMode) override {}
    void AttachAerostat(int, const Vector3&) override {}
    void IDInBattlefield(int, int, bool, const Vector3&, float) override {}
    void Kick(int, float, float, const Vector3&, const Vector3&) override {}
    EntityType GetTargetType() const override { return EntityType::Vehicle; }
    SceneObject* Drag(int, const Vector3&, float) override { return nullptr; }
    void ClearAreaFromObject(int, const Vector3&, float) override {}
    void ApplyJumperForce(int, const Vector3&) override {}
    void UpdateStatusEffect(const StatusEffectStuff&) override {}
    void RemoveStatusEffect(const StatusEffectStuff&) override {}
    bool IsIgnoreStatusEffect(int, std::string_view) const override { return true; }
    void JumpAside(int) override {}
    void HitByVoidZone(int, int, float, DamageType, const Vector3&) override {}
    void Grab(int, const Vector3&) override {}
    void GrabEnd(int) override {}
    SceneObject* GetTransformForGrab(int) override { return nullptr; }
};
}

IDialableManager& DialerNullReceiver()
{
    static DialerNullWrapper receiver;
    return receiver;
}
