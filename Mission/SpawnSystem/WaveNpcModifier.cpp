#include "Mission/SpawnSystem/WaveNpcModifier.h"

#include "Mission/SpawnSystem/Wave.h"

#include <cmath>

static const AssetClass<WaveNpcModifier> assetClass{"WaveNpcModifier"};

int WaveNpcModifier::Hp() const
{
    return static_cast<int>(std::ceil(defaultHp * multiplierByWave.Evaluate(static_cast<float>(Wave::Value()))));
}

void WaveNpcModifier::Describe(Fields& fields)
{
    NpcModifierScriptableObject::Describe(fields);
    fields("multiplierByWave", multiplierByWave);
}
