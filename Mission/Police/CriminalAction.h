#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"
#include "Mission/Police/IPoliceManager.h"

// How badly the police take one kind of crime.
class CriminalAction final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return name; }

    void Describe(Fields& fields) override;
    void Loaded() override;

    Criminal criminalType = Criminal::MeleeHitNPC;
    int criminalPoints = 0;
    int nearPolicemanMultiplier = 1; // with a policeman near
    int policemanMultiplier = 1;     // against a policeman, by somebody who is wanted already

private:
    std::string name; // of the type
};
