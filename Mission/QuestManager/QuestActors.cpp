#include "Mission/QuestManager/QuestActors.h"

#include "Engine/Objects/SceneObject.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/SectorManager/ISectorManager.h"

#include <fmt/format.h>

namespace
{
constexpr float AtHisPlaceDistance = 1.5f; // metres

// A wrong name was told when it was read. Dialogs with him are then held by phone.
bool IsActorInCatalogue(const std::string& name)
{
    const NameKind& persons = ContentNames::Person;
    return !name.empty() && name != "None" && (!persons.IsKnown() || persons.Has(name));
}
}

QuestActors::QuestActors() = default;
QuestActors::~QuestActors() = default;

void QuestActors::ReceivePlayer()
{
    sectorManager->UpdateActiveSectorsNow();
    BringMissing(0.0f);
}

void QuestActors::BringMissing(float minDistance)
{
    actorIds.resize(questActorSpawns.size(), -1);
    for (size_t i = 0; i < questActorSpawns.size(); ++i)
    {
        const Vector3 position = questActorSpawns[i]->SpawmPosition();
        if (npcManager->IsContainsParentId(actorIds[i]) || pedestrianManager->IsContainsParentId(actorIds[i]))
            continue;
        if (sectorManager->IsInActiveSector(position) &&
            Distance(playerManager->GetPlayerPosition(), position) > minDistance &&
            IsActorInCatalogue(questActorSpawns[i]->NPCName()))
            actorIds[i] = pedestrianManager->SpawnGuardNPCOnPoint(questActorSpawns[i]->NPCName(), position,
                                                                  questActorSpawns[i]->SpawnRotation());
    }
}

void QuestActors::Check(QuestCheck& check) const
{
    for (const Ref<QuestActorSpawn>& spawn : questActorSpawns)
        check.RequireName(spawn->Object().Name() + ".NPCName", spawn->NPCName());
}

const QuestActorSpawn& QuestActors::SpawnAt(int index) const
{
    if (index < 0 || index >= std::ssize(questActorSpawns))
        throw std::out_of_range(fmt::format("Wrong npc actor index: '{}'.", index));
    return *questActorSpawns[index];
}

bool QuestActors::IsAllRight(int index) const
{
    const Vector3 place = GetPosition(index);
    const int id = index < std::ssize(actorIds) ? actorIds[index] : -1;
    const SceneObject* actor = pedestrianManager->GetTargetTransform(id);
    if (!actor && npcManager->IsContainsParentId(id) && npcManager->IsNPCAllRight(id))
        actor = npcManager->GetTargetTransform(id);
    return actor && Distance(actor->Position().Flat(), place.Flat()) < AtHisPlaceDistance;
}
