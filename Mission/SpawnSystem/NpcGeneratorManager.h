#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Common/FactManager/IFactReceiver.h"
#include "Engine/Navigation/PathRequest.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/SpawnSystem/EmptyGenerator.h"
#include "Mission/SpawnSystem/INpcGeneratorManager.h"

class IPoolManager;
class IQualityManager;
class IUniversalDialer;

class NpcGeneratorManager final : public Component,
                                  public EventOwner<INpcGeneratorManager>,
                                  public IPostResolved,
                                  public IFactReceiver
{
public:
    using PostResolveDependency = Types<INPCManager, ILoadSceneManager>;

    void PostResolved() override;
    void Frame() override;

    int MaxNpcCount() const override { return maxNpcCount; }
    void SetMaxNpcCount(int count) override;
    void Activate() override;
    void Deactivate() override;
    void SetGenerator(const IGeneratableData& data) override { currentGenerator = data.GetGenerator(); }
    void SetSpawnPosition(const std::vector<Ref<SceneObject>>& positions) override { spawnPoints = positions; }
    void ClearAllGeneratedNpc() override;
    bool MaxNpcInGameReached() const override;

    void ReceiveEvent(const DeadNPCContainer& data) override;

    void Describe(Fields& fields) override;

private:
    static constexpr double StrayCheckTime = 1.0; // seconds from one character to the next

    void Spawn(const NpcSpawnSlot& slot);

    // Who was thrown to where no way leads back from, such as over a wall, comes anew from where all come.
    void BringBackStrays();

    // After so many have left the list.
    void Forget(size_t count);

    // Set by designers
    bool autoStart = false;
    int maxNpcCount = 20;

    Inject<INPCManager> npcManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPoolManager> poolManager;
    InjectAll<INPCHolder> npcHolders;
    Inject<IQualityManager> qualityManager;
    Inject<IUniversalDialer> universalDialer;

    std::vector<int> npcList; // those that live
    std::unique_ptr<IGenerator> currentGenerator;
    EmptyGenerator emptyGenerator; // while there is no plan
    std::vector<Ref<SceneObject>> spawnPoints;

    struct StrayCheck
    {
        size_t turn = 0;
        int id = -1; // whose way is being sought
        PathRequest wayBack;
        double nextTime = 0.0; // game time
    } strayCheck;
};
