// The demo "Effects": all of them side by side, again and again.

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Routine.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Physics.h"
#include "Global/VFX/IVFXManager.h"

#include "Bindero/Core/Inject.h"
#include "Engine/Log/Log.h"
#include "Engine/Picture/ParticleSystem.h"
#include "Global/VFX/BaseVFXRendererController.h"

#include <array>
#include <memory>
#include <set>

namespace
{
class EffectsShow final : public Component, public IPostResolved
{
public:
    void Describe(Fields& fields) override { fields("location", location)("between", between); }

    void PostResolved() override
    {
        if (!location.empty())
            Scenes::Load(location, SceneLoadMode::Additive);
        StartRoutine(Show());
    }

    void LateFrame() override
    {
        for (ParticleSystem* particles : Scenes::FindComponents<ParticleSystem>())
            if (const auto* effect = particles->Object().GetInParents<BaseVFXRendererController>();
                effect && particles->Count() > 0 && seen.insert(effect->Object().Name()).second)
                Log::Info("{} effects have been seen, the last is {}", seen.size(), effect->Object().Name());
    }

private:
    Routine Show()
    {
        co_await Wait::Until([this] { return location.empty() || Scenes::Find(location); });
        PlaceStands();
        for (const auto& [type, stand] : lasting)
            vfxManager->PlayEffect(ParentedVFXParameters(type, stand.Get(), {}));
        SimpleDirectedVFXParameters splash("Other/Swim");
        splash.Set(Object().Child(7).Position() - Object().Forward() * 3.5f, Object().Forward());
        vfxManager->PlayEffect(splash);
        VoidZoneEffectParametrs zone;
        zone.VFXParameters::Set("VoidZone/Fire");
        zone.Set(Object().Child(9).Position() - Object().Forward() * 3.5f, 1.0f);
        vfxManager->PlayEffect(zone);
        for (;;)
        {
            for (const char* type :
                 {"Hit/Dust", "Hit/Blood", "Hit/Sparks", "Hit/DirectedSparks", "Hit/Dance", "Hit/Fire"})
                Hit(type);
            for (const char* type : {"Inventory/MedKit", "Inventory/Armor", "Inventory/RepairKit", "LevelUp/Player"})
                vfxManager->EmitEffect(ParentedVFXParameters(type, &Next(), {}));
            vfxManager->EmitEffect(ParentedVFXParameters("Muzzle fire/Bullet/Heavy", &Next(), {}));
            for (const char* type : {"Explosion/Fire", "Explosion/Ignition", "Explosion/Dust", "Explosion/Impulse"})
            {
                SizedExplosionParametrs explosion;
                explosion.VFXParameters::Set(type);
                explosion.Set(Next().Position(), 5.0f);
                vfxManager->EmitEffect(explosion);
            }
            next = 0;
            co_await Wait::Seconds(between);
        }
    }

    // The children of this object, on the ground.
    void PlaceStands()
    {
        for (const auto& stand : Object().Children())
            if (RaycastHit ground; Physics::Raycast(stand->Position(), -Vector3::Up, 50.0f, ground))
                stand->SetPosition(ground.point + Vector3::Up * 0.05f);
        int last = Object().ChildCount();
        for (auto& [type, stand] : lasting)
            stand = &Object().Child(--last);
    }

    SceneObject& Next() { return Object().Child(next++ % Object().ChildCount()); }

    void Hit(const char* type)
    {
        SimpleDirectedVFXParameters hit(type);
        hit.Set(Next().Position() + Vector3::Up, -Object().Forward() + Vector3::Up * 0.5f);
        vfxManager->EmitEffect(hit);
    }

    std::string location; // where they are seen; empty for this scene
    float between = 2.5f; // seconds

    Inject<IVFXManager> vfxManager;

    std::array<std::pair<const char*, Ref<SceneObject>>, 5> lasting{{{"Damaged/Vehicle/LightSmoke", {}},
                                                                     {"Damaged/Vehicle/MediumSmoke", {}},
                                                                     {"Damaged/Vehicle/FireAndSmoke", {}},
                                                                     {"Damaged/NPC/Flame", {}},
                                                                     {"NPCRagdolled/Unconscious", {}}}};
    int next = 0;
    std::set<std::string> seen;
};
const ComponentClass<EffectsShow> componentClass{"EffectsShow"};
}
