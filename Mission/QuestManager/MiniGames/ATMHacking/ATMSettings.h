#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Maths/Curve.h"
#include "Mission/QuestManager/MiniGames/IMiniGameActor.h"

class ATMScheme;

// How hard a lock is, and what it pays.
struct ATMSettings final : IMiniGameSettings
{
    float time = 0.0f;             // seconds
    Curve score;                   // by the share of the time that is left
    float criticalDistance = 0.0f; // from the path, in units of the canvas
    ATMScheme* scheme = nullptr;

    void Describe(Fields& fields)
    {
        fields("time", time)("score", score)("criticalDistance", criticalDistance)("scheme", scheme);
    }
};
