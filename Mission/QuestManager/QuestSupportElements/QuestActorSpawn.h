#pragma once

#include "Common/Database/ContentNames.h"
#include "Engine/Objects/SceneObject.h"

#include <string>

// Where somebody stands that quests talk to.
class QuestActorSpawn final : public Component
{
public:
    const std::string& NPCName() const { return npcName; }
    Vector3 SpawmPosition() const { return Object().Position(); }
    Quaternion SpawnRotation() const { return Object().Rotation(); }

    void Describe(Fields& fields) override { fields("NPCName", npcName, ContentNames::Person); }

private:
    std::string npcName; // a key of the catalogue
};
