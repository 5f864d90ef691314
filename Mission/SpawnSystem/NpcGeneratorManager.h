#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Common/FactManager/IFactReceiver.h"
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
    void Spawn(const NpcSpawnSlot& slot);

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
};
