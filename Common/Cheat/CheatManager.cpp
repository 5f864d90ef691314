#include "Bindero/Core/Inject.h"
#include "Bindero/Core/SceneContext.h"
#include "Common/Cheat/ICheatManager.h"
#include "Engine/Device/Application.h"
#include "Engine/Physics/Physics.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestManager.h"

class CheatManager final : public Component, public ICheatManager
{
public:
    using PostResolveDependency = Types<ILoadSceneManager>;

    void PostResolved() override {}
    void FreezeHp(bool freeze) override;
    void FreezeStamina(bool freeze) override;
    void GiveMoney() override { Give("Currency/Money", 100000); }
    void GiveGems() override { Give("Currency/Gems", 10000); }
    void GiveSP() override { Give("Currency/SkillPoints", 5); }
    void Teleport(const Vector3& position) override;
    void CompleteQuest() override;
    void FailQuest() override;
    void ResetCriminalPoints() override;
    void AddCriminalPoints() override;
    void ToggleInfinityAmmo(bool infinite) override;
    void SelectFpsDebugMode(int index) override;

    void Describe(Fields& fields) override
    {
        fields("teleportLayerMask", teleportLayerMask)("debugFpsPrefab", debugFpsPrefab);
        fields("simpleProfilerPrefab", simpleProfilerPrefab);
    }

private:
    static constexpr float VeryHighYValue = 90.0f;

    // Of the running mission; none without one, and in builds for players.
    template <class T>
    T* FindInMission() const
    {
        if (!Application::IsDevelopmentBuild() || !loadSceneManager->IsAnyMissionSceneLoaded())
            return nullptr;
        return SceneContext::Find<T>();
    }

    void Give(std::string_view item, int count)
    {
        if (Application::IsDevelopmentBuild())
            storageManager->ChangeItemCount(item, count);
    }

    // Set by designers
    LayerMask teleportLayerMask;
    Ref<SceneObject> debugFpsPrefab;
    Ref<SceneObject> simpleProfilerPrefab;

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IStorageManager> storageManager;

    Ref<SceneObject> overlay;
};
static const ComponentClass<CheatManager> componentClass{"CheatManager", Singleton};

void CheatManager::FreezeHp(bool freeze)
{
    if (auto* player = FindInMission<IPlayerManager>())
        player->FreezeHp(freeze);
}

void CheatManager::FreezeStamina(bool freeze)
{
    if (auto* player = FindInMission<IPlayerManager>())
        player->FreezeStamina(freeze);
}

void CheatManager::Teleport(const Vector3& position)
{
    auto* player = FindInMission<IPlayerManager>();
    RaycastHit hit;
    constexpr float farDown = 1000.0f;
    if (player &&
        Physics::Raycast({position.x, VeryHighYValue, position.z}, -Vector3::Up, farDown, hit, teleportLayerMask))
        player->TeleportPlayer(hit.point, {}, true);
}

void CheatManager::CompleteQuest()
{
    if (auto* quests = FindInMission<IQuestManager>())
        quests->CompleteCurrentQuest();
}

void CheatManager::FailQuest()
{
    if (auto* quests = FindInMission<IQuestManager>())
        quests->FailCurrentQuest();
}

void CheatManager::ResetCriminalPoints()
{
    if (auto* police = FindInMission<IPoliceManager>())
        police->ResetCriminalPoints();
}

void CheatManager::AddCriminalPoints()
{
    auto* police = FindInMission<IPoliceManager>();
    auto* player = FindInMission<IPlayerManager>();
    if (!police || !player)
        return;
    constexpr int mostCrimes = 100; // should they stop to count
    const int stars = police->CurrentCriminalStars();
    for (int i = 0; i < mostCrimes && police->CurrentCriminalStars() == stars && stars < police->MaxCriminalStars();
         ++i)
        police->PlayerCreateCriminal(Criminal::KillCar, -1, player->GetPlayerPosition());
}

void CheatManager::ToggleInfinityAmmo(bool infinite)
{
    if (auto* inventory = FindInMission<IInventoryManager>())
        inventory->ToggleInfinityAmmo(infinite);
}

void CheatManager::SelectFpsDebugMode(int index)
{
    if (overlay)
        overlay->Destroy();
    overlay = nullptr;
    const Ref<SceneObject>& prefab = index == 1 ? debugFpsPrefab : simpleProfilerPrefab;
    if (Application::IsDevelopmentBuild() && (index == 1 || index == 2) && prefab)
        overlay = &SceneObject::Copy(*prefab, &Object());
}
