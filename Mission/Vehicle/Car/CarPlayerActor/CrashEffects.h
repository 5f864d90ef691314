#pragma once

#include "Global/VFX/VFXParameters.h"

#include <map>

class ISoundManager;
class IVFXManager;
struct Collision;

// What a crash does to a vehicle: sparks, noise and damage, once a second for each other thing. The limbs of a person
// hit it one after the other.
class CrashEffects
{
public:
    void Show(int otherID, const Collision& collision, IVFXManager& vfxManager, ISoundManager& soundManager);
    void Reset() { crashes.clear(); }

    // After it was shown: by how much it is harder than what the same one did before, in metres a second.
    float CountSpeed(int otherID, float speed);

private:
    struct Crash
    {
        double time; // game time
        float hardest = 0.0f;
    };

    SimpleDirectedVFXParameters sparks{"Hit/DirectedSparks"};
    std::map<int, Crash> crashes; // by the other's ID
};
