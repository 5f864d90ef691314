#pragma once

#include "Engine/Maths/Random.h"

#include <vector>

// A static generator that goes on over all scenes of a run. Each new world begins it anew, so that no test depends on
// those before it.
class RunGenerator final : public RandomGenerator
{
public:
    explicit RunGenerator(uint64_t seed = 1) : RandomGenerator(seed), firstSeed(seed) { All().push_back(this); }
    RunGenerator(const RunGenerator&) = delete;

    static void RestartAll()
    {
        for (RunGenerator* generator : All())
            generator->SetSeed(generator->firstSeed);
    }

private:
    static std::vector<RunGenerator*>& All()
    {
        static std::vector<RunGenerator*> all;
        return all;
    }

    const uint64_t firstSeed;
};
