#pragma once

#include "Engine/Data/Assets.h"
#include "Mission/SpawnSystem/IGeneratableData.h"

// Gives a character another health than its kind has.
class NpcModifierScriptableObject : public Asset, public INpcModifier
{
public:
    int Hp() const override { return defaultHp; }
    void Describe(Fields& fields) override { fields("defaultHp", defaultHp); }

protected:
    int defaultHp = 0;
};
