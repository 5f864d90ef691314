#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/Scene.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/DangerArea/DangerAreaHelper.h"
#include "Mission/DangerArea/IDangerAreaManager.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
constexpr float BattlefieldRadius = 70.0f; // metres

// Makes the player's presence felt as long as he is where he shouldn't be.
class DangerAreaManager final : public Component, public IDangerAreaManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager>;

    FractionType GetActiveDangerAreaFraction() const override
    {
        return activeAreaIndex == NoArea ? FractionType::Player : currentAreas[activeAreaIndex].fractionOwner;
    }

    void PostResolved() override
    {
        loadSceneManager->AddListener<LoadSceneEvent>(this, &DangerAreaManager::OnSceneLoad);
    }

    void PhysicsStep() override { slowUpdate.ProceedOnFixedUpdate(); }

private:
    static constexpr size_t NoArea = SIZE_MAX;

    void OnSceneLoad(const SceneEventParametrs& event)
    {
        if (event.sceneContainer->sceneType != SceneType::Location)
            return;
        currentAreas.clear();
        activeAreaIndex = NoArea;
        if (const auto* helper = Scenes::FindComponent<DangerAreaHelper>())
            currentAreas = helper->Areas();
    }

    // The area that he is in, as long as he stays there. Otherwise one at a time.
    void CheckPlacement()
    {
        if (currentAreas.empty())
            return;
        if (activeAreaIndex == NoArea)
            currentCheckAreaIndex = (currentCheckAreaIndex + 1) % currentAreas.size();
        const Vector3 position = playerManager->GetPlayerPosition();
        const bool isInside = currentAreas[currentCheckAreaIndex].Contains(position);
        activeAreaIndex = isInside ? currentCheckAreaIndex : NoArea;
        if (isInside)
            battlefieldManager->RegisterSource(playerManager->GetPlayerID(), BfSourceType::PlayerInDangerArea, position,
                                               BattlefieldRadius);
    }

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IPlayerManager> playerManager;

    SlowUpdateProc slowUpdate{{this, &DangerAreaManager::CheckPlacement}, 0.25f, true};
    std::vector<DangerArea> currentAreas;
    size_t currentCheckAreaIndex = 0;
    size_t activeAreaIndex = NoArea; // that holds the player
};
const ComponentClass<DangerAreaManager> componentClass{"DangerAreaManager", Singleton};
}
