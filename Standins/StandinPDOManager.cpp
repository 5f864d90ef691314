/*
 * Lets the loose things of a scene react to the player's abilities and to fire. Each is a
 * StandinProp, known by an ID made from its scene object; the source component announces that ID,
 * and the manager turns it back into the object through StandinProp::Find(). Kicks, pulls and
 * grabs then act on its Rigidbody, while burning is passed on to the effects manager.
 */
#include "Bindero/Core/Inject.h"
#include "Common/StatusEffects/IStatusEffectReceiverManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Ability/Kick/IKickableManager.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/Ability/Telekinesis/ITelekinesisReactable.h"
#include "Mission/Common/BaseSource.h"
#include "Mission/PDOManager/IPDOManager.h"
#include "Standins/StandinProp.h"

static const ComponentClass<StandinProp> propClass{"StandinProp"};

int StandinProp::ID() const
{
    // The instance ID makes it differ from thing to thing: instance 42 becomes 1000042.
    return 1000000 + Object().InstanceId(); // far from those that are handed out
}

StandinProp* StandinProp::Find(int id)
{
    // A walk through all props, which ends at the first match. An unknown ID gives null.
    for (StandinProp* prop : all)
        if (prop->ID() == id)
            return prop;
    return nullptr;
}

// Where the thing is, for who looks for things to kick.
class StandinPropSource final : public BaseSource
{
public:
    SourceOwnerType GetSourceOwnerType() const override { return SourceOwnerType::PDO; }
    // The source may sit on a child, so both the ID and the object come from the root, which has
    // to carry a StandinProp.
    void Created() override { Init(Object().Root().Get<StandinProp>()->ID(), Object().Root()); }
};
static const ComponentClass<StandinPropSource> sourceClass{"StandinPropSource"};

// Things can be kicked, pulled, lifted and set on fire, but neither break nor hold loot.
class StandinPDOManager final : public Component,
                                public IPDOManager,
                                public IKickableManager,
                                public IRopeDraggableManager,
                                public ITelekinesisReactable,
                                public IStatusEffectReceiverManager
{
public:
    // The pointer turns into a bool here: found is true, null is false. The methods below that
    // take an ID don't ask again, so they need one for which this holds.
    bool IsContainsParentId(int id) const override { return StandinProp::Find(id); }
    bool GetChildrensIds(int, std::vector<int>&) const override { return false; }
    bool IsContainsChildId(int) const override { return false; }
    EntityType GetTargetType() const override { return EntityType::PDO; }

    void Kick(int id, float, float force, const Vector3& kickPos, const Vector3& kickDir) override
    {
        // The push acts at the point of the kick and not at the centre of mass, so a kick off
        // centre also makes the thing spin.
        Body(id).AddForceAt(kickDir * force, kickPos, ForceMode::Impulse);
    }
    SceneObject* Drag(int id, const Vector3& direction, float force) override
    {
        Body(id).AddForce(direction * force, ForceMode::Impulse);
        return &Body(id).Object();
    }
    // Replaces the velocity instead of adding to it, so the thing follows the latest call.
    // GrabEnd() changes nothing, and the thing flies on with the last velocity set.
    void Grab(int id, const Vector3& velocity) override { Body(id).SetVelocity(velocity); }
    void GrabEnd(int) override {}
    SceneObject* GetTransformForGrab(int id) override { return &StandinProp::Find(id)->Object(); }

    void UpdateStatusEffect(const StatusEffectStuff& stuff) override
    {
        // Gives null for any other kind of effect, which is then ignored. For burning,
        // stateEffectParameters also serves as the mark that the flames are already there, so
        // repeated updates don't start them again.
        const auto* burning = dynamic_cast<const BurningStatusEffectStuff*>(&stuff);
        if (!burning || burning->stateEffectParameters)
            return;
        SceneObject& prop = StandinProp::Find(stuff.targetID)->Object();
        // The effect hangs on the prop, so its place is given as an offset: a prop at (10, 0, 5)
        // with the effect at (10, 1, 5) gives (0, 1, 0). The parameters are kept in the status
        // effect because RemoveStatusEffect() needs the same ones to stop it.
        burning->stateEffectParameters =
            std::make_shared<ParentedVFXParameters>(burning->burningVXF, &prop, burning->effectPos - prop.Position());
        vfxManager->PlayEffect(*burning->stateEffectParameters);
    }
    void RemoveStatusEffect(const StatusEffectStuff& stuff) override
    {
        const auto* burning = dynamic_cast<const BurningStatusEffectStuff*>(&stuff);
        if (burning && burning->stateEffectParameters)
            vfxManager->StopEffect(*burning->stateEffectParameters);
    }
    bool IsIgnoreStatusEffect(int, std::string_view) const override { return false; }

private:
    // Needs the ID of an existing prop that has a Rigidbody, as neither is checked.
    static Rigidbody& Body(int id) { return *StandinProp::Find(id)->Object().Get<Rigidbody>(); }

    Inject<IVFXManager> vfxManager;
};
static const ComponentClass<StandinPDOManager> componentClass{"PDOManager", Singleton};
