#pragma once

#include "Common/Clothes/ClothesInfo.h"

class AnimatorController;

class SkateBoardInfo final : public ClothesInfo
{
public:
    void Describe(Fields& fields) override;

    AnimatorController* animatorController = nullptr; // of the board itself
};
