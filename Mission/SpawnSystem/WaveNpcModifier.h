#pragma once

#include "Mission/SpawnSystem/NpcModifierScriptableObject.h"

// Makes characters stronger, or weaker, from wave to wave.
class WaveNpcModifier final : public NpcModifierScriptableObject
{
public:
    int Hp() const override;
    void Describe(Fields& fields) override;

private:
    Curve multiplierByWave;
};
