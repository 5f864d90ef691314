#pragma once

#include "Common/Ability/BaseAbilityParametrs.h"

class EyeLaserAbilityParametrs final : public BaseAbilityParametrs
{
public:
    void Describe(Fields& fields) override;

    std::string weaponName; // a range weapon of the catalogue
};
