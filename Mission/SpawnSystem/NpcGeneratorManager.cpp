/*
 * Brings the characters of a plan into the mission one per frame, as long as fewer than the
 * allowed number live. Each new ID goes into a list, which shrinks when a death is reported or
 * when the ID can no longer be found. Listeners hear when the plan has run out and when the list
 * becomes empty, two events that may come in either order. A generator and spawn points must be
 * set first, since a slot without a point throws.
 */
#include "Mission/SpawnSystem/NpcGeneratorManager.h"

#include "Common/Pool/IPoolManager.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Global/Performance/IQualityManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <numeric>
#include <stdexcept>
#include <utility>

static const ComponentClass<NpcGeneratorManager> componentClass{"NpcGeneratorManager", Singleton};

void NpcGeneratorManager::Describe(Fields& fields)
{
    fields("autoStart", autoStart)("maxNpcCount", maxNpcCount);
}

void NpcGeneratorManager::PostResolved()
{
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    if (autoStart)
        Activate();
    else
        Deactivate();
}

void NpcGeneratorManager::SetMaxNpcCount(int count)
{
    if (count < 0)
        return;
    maxNpcCount = count;
    // While disabled the count is only stored, and Activate passes it on.
    if (IsEnabled())
        npcManager->SetMaxActiveNpc(count);
}

void NpcGeneratorManager::Activate()
{
    SetEnabled(true);
    npcManager->SetMaxActiveNpc(maxNpcCount);
}

void NpcGeneratorManager::Deactivate()
{
    SetEnabled(false);
    currentGenerator.reset();
    npcManager->ResetMaxActivateNpc();
}

// One at most.
void NpcGeneratorManager::Frame()
{
    const auto isLost = [this](int id) { return !universalDialer->Find(KeyOf<INPCHolder>(), id, true); };
    Forget(std::erase_if(npcList, isLost)); // such as those who went when the player died
    BringBackStrays();
    // Chosen after Forget, whose listeners may set another plan and so destroy the generator in
    // use until then.
    IGenerator& generator = currentGenerator ? *currentGenerator : emptyGenerator;
    const NpcSpawnSlot* slot = generator.CurrentSpawnSlot();
    if (!slot || std::ssize(npcList) >= maxNpcCount)
        return;
    Spawn(*slot);
    // The slot points into the generator, so it must be used up before this step.
    generator.Next();
    // Raised once, right after the last slot is spent: later frames return early. A plan empty
    // from the start never gets here.
    if (!generator.CurrentSpawnSlot())
        eventController.RaiseEvent<NpcGeneratorIsCompleted>({});
}

void NpcGeneratorManager::Spawn(const NpcSpawnSlot& slot)
{
    const int place = Random::Range(0, static_cast<int>(spawnPoints.size()));
    const SceneObject* point = spawnPoints.empty() ? nullptr : spawnPoints[place].Get();
    if (!point)
        throw std::runtime_error("There is no place where characters can appear.");

    const int id = npcManager->SpawnSmartNPC(slot.npcName, point->Position(), point->Rotation());
    npcList.push_back(id);
    npcManager->SetNPCRemovableInactiveSector(id, false);
    npcManager->SetNPCBehaviour(id, slot.behaviourType);
    if (slot.modifier)
        npcManager->SetNPCCurrentHP(id, static_cast<float>(slot.modifier->Hp()));
}

// One way is sought at a time, and its result is read in a later frame. With 20 characters and one
// search a second, a full round takes at least 20 seconds.
void NpcGeneratorManager::BringBackStrays()
{
    const SceneObject* home = spawnPoints.empty() ? nullptr : spawnPoints.front().Get();
    PathRequest& wayBack = strayCheck.wayBack;
    if (!home || npcList.empty() || wayBack.IsPending())
        return;
    // Taking the ID out makes each result count once. No corners or a partial way means that home
    // cannot be reached.
    if (const int id = std::exchange(strayCheck.id, -1);
        npcManager->IsNPCAllRight(id) && (wayBack.Corners().empty() || wayBack.IsPartial()))
        npcManager->GetTargetTransform(id)->SetPose(home->Position(), home->Rotation());

    if (Time::Now() < strayCheck.nextTime)
        return;
    strayCheck.nextTime = Time::Now() + StrayCheckTime;
    constexpr uint32_t onFoot = NavAreaBit(NavArea::Walk);
    // The list may shrink between checks, so the turn is wrapped by its present size: with three
    // characters, turns 1, 2, 3 pick entries 1, 2, 0.
    const int id = npcList[++strayCheck.turn % npcList.size()];
    // If home itself lay off the walkable area, no way could lead there and everyone would seem
    // astray.
    if (!npcManager->IsNPCAllRight(id) || !NavMesh::NearestPoint(home->Position(), 1.0f, onFoot))
        return;
    strayCheck.id = id;
    wayBack.Start(npcManager->GetTargetTransform(id)->Position(), home->Position(), onFoot);
}

void NpcGeneratorManager::ClearAllGeneratedNpc()
{
    for (const int id : npcList)
    {
        SceneObject* model = nullptr;
        npcManager->RemoveNPCControl(id, model);
        if (model)
            poolManager->ReturnToPool(model);
    }
    // Emptied without Forget, so clearing does not itself raise AllNpcAreOver.
    npcList.clear();
}

bool NpcGeneratorManager::MaxNpcInGameReached() const
{
    // Adds up all holders, so characters from elsewhere count too.
    const int count = std::accumulate(npcHolders.begin(), npcHolders.end(), 0,
                                      [](int sum, const INPCHolder* holder) { return sum + holder->GetNpcCount(); });
    return count >= qualityManager->GetMaxNpcCount();
}

void NpcGeneratorManager::ReceiveEvent(const DeadNPCContainer& data)
{
    Forget(std::erase(npcList, data.ownerID));
}

void NpcGeneratorManager::Forget(size_t count)
{
    // The count keeps an already empty list from raising the event again in every frame.
    if (count > 0 && npcList.empty())
        eventController.RaiseEvent<AllNpcAreOver>({});
}
