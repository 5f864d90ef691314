#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Maths/Vector.h"

NAMED_ENUM(SpeakerType, Player = 0, StaticPoint = 1, QuestActor = 2, OnlyPhone = 3)

// One line of a dialog.
struct DialogReplica
{
    std::string speakerNameKey; // may be empty
    std::string replicaKey;
    SpeakerType speakerType = SpeakerType::Player;
    Vector3 speakerPosition; // of a static point, as the next
    Vector3 speakerDirection;
    float phoneActivationDistance = 10.0f; // metres; from further away one talks by phone
    int questActorIndex = -1;

    void Describe(Fields& fields);
};

class CompleteDialog final : public Asset
{
public:
    void Describe(Fields& fields) override;

    std::vector<DialogReplica> replics;
};
