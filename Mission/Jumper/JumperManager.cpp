#include "Bindero/Core/Inject.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Jumper/IJumperManager.h"
#include "Mission/Jumper/IJumperReactableManager.h"
#include "Mission/Jumper/SimpleJumper.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/SectorManager/BySector.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

namespace
{
constexpr float ForceCooldownForID = 0.5f; // seconds; a car enters with many colliders

// The pads of the location are on where its sectors are active.
class JumperManager final : public Component, public IJumperManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, ISectorManager>;

    void PostResolved() override
    {
        loadSceneManager->AddListener<LoadSceneEvent>(this, &JumperManager::OnSceneLoad);
        sectorManager->AddListener<SectorActivateEvent>(this, &JumperManager::OnSectorsActivated);
        sectorManager->AddListener<SectorDeactivateEvent>(this, &JumperManager::OnSectorsDeactivated);
    }

    void PhysicsStep() override
    {
        std::erase_if(lastEntered,
                      [](const Entered& entered) { return Time::Now() - entered.time >= ForceCooldownForID; });
    }

    bool AllObjectsEnable() const override { return allObjectsEnable; }

    void SetAllObjectsEnable(bool enable) override
    {
        if (enable == allObjectsEnable)
            return;
        allObjectsEnable = enable;
        sectorManager->GetAllActiveSectors(activeSectors);
        Toggle(activeSectors, enable);
    }

    void JumperTriggerEnter(SimpleJumper& jumper, Collider& collider) override
    {
        if (collider.IsTrigger())
            return;
        const Vector3 force = jumper.GetForceDirection() * jumper.GetForceMultipler();
        if (const IWithID* entity = collider.OnRoot<IWithID>())
        {
            const int id = entity->ID();
            if (std::ranges::find(lastEntered, id, &Entered::id) != lastEntered.end())
                return;
            lastEntered.push_back({id, Time::Now()});
            universalDialer->Dial<IJumperReactableManager>(id).ApplyJumperForce(id, force);
            if (playerManager->IsPlayerOrHisCar(id))
                gameStatisticsManager->SendEvent(GameStatisticsType::UseJumper, 1);
        }
        else if (Rigidbody* body = collider.Body())
            body->AddForce(force, ForceMode::VelocityChange);
        else
            return;
        soundManager->Play(jumper.GetJumpSound(), jumper.Object().Position(), 1.0f);
    }

private:
    struct Entered
    {
        int id;
        double time;
    };

    void OnSceneLoad(const SceneEventParametrs& event)
    {
        if (event.sceneContainer->sceneType != SceneType::Location)
            return;
        jumpers.Clear();
        const auto* helper = Scenes::FindComponent<JumperHelper>();
        if (!helper)
            return;
        for (const Ref<SimpleJumper>& jumper : helper->GetJumpers())
        {
            jumpers.Add(jumper, jumper->Object().Position(), *sectorManager);
            jumper->Init(*this, *vfxManager);
            jumper->ToggleJumper(sectorManager->IsInActiveSector(jumper->Object().Position()));
        }
    }

    void OnSectorsActivated(const SectorEventParametrs& event)
    {
        if (allObjectsEnable)
            Toggle(event.sectors, true);
    }
    void OnSectorsDeactivated(const SectorEventParametrs& event)
    {
        if (allObjectsEnable)
            Toggle(event.sectors, false);
    }

    void Toggle(std::span<const int> sectors, bool on)
    {
        for (const Ref<SimpleJumper>& jumper : jumpers.In(sectors))
            if (jumper)
                jumper->ToggleJumper(on);
    }

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    Inject<ISectorManager> sectorManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IPlayerManager> playerManager;

    BySector<Ref<SimpleJumper>> jumpers;
    std::vector<Entered> lastEntered; // thrown a moment ago
    std::vector<int> activeSectors;
    bool allObjectsEnable = true;
};
const ComponentClass<JumperManager> componentClass{"JumperManager", Singleton};
}
