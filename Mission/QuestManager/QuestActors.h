#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/QuestManager/QuestSupportElements/QuestActorSpawn.h"

class INPCManager;
class IPedestrianManager;
class IPlayerManager;
class ISectorManager;
class QuestCheck;

// The people whom quests talk to, each at his place. Whoever is lost comes back while the player is away.
class QuestActors
{
public:
    QuestActors();
    ~QuestActors();

    // In each frame.
    void Update() { BringMissing(SpawnActorDistanceThreshold); }

    // As a quest begins, which may have taken him somewhere else: the dialog hides who comes.
    void ReceivePlayer();

    int Count() const { return static_cast<int>(questActorSpawns.size()); }

    // Of the place, wherever its actor is. They fail for a wrong index.
    Vector3 GetPosition(int index) const { return SpawnAt(index).SpawmPosition(); }
    Quaternion GetRotation(int index) const { return SpawnAt(index).SpawnRotation(); }

    // At his place, alive and on his feet.
    bool IsAllRight(int index) const;

    void Check(QuestCheck& check) const;
    void Describe(Fields& fields) { fields("questActorSpawns", questActorSpawns); }

private:
    static constexpr float SpawnActorDistanceThreshold = 20.0f; // metres

    void BringMissing(float minDistance);
    const QuestActorSpawn& SpawnAt(int index) const;

    std::vector<Ref<QuestActorSpawn>> questActorSpawns; // set by designers

    Inject<INPCManager> npcManager;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<IPlayerManager> playerManager;
    Inject<ISectorManager> sectorManager;

    std::vector<int> actorIds; // for each place, -1 for none
};
