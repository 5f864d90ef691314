#pragma once

#include "Global/VFX/VFXParameters.h"

#include <map>

class ISoundManager;
class IVFXManager;
struct Collision;

// Sparks and noise when a vehicle hits something, once a second for each other thing.
class CrashEffects
{
public:
    void Show(int otherID, const Collision& collision, IVFXManager& vfxManager, ISoundManager& soundManager);
    void Reset() { lastTimes.clear(); }

private:
    SimpleDirectedVFXParameters sparks{"Hit/DirectedSparks"};
    std::map<int, double> lastTimes; // by the other's ID, game time
};
