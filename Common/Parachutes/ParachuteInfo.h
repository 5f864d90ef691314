#pragma once

#include "Common/Clothes/ClothesInfo.h"
#include "Common/Database/ContentNames.h"

class AnimatorController;

NAMED_ENUM(ParachuteControlType, None = 0, Infantry = 10, Controllable = 20, Glider = 30)

// Keys of sounds, empty for none.
struct ParachuteSoundConfig
{
    std::string openSoundID;
    std::string ambientSound;
    std::string engineSound;

    void Describe(Fields& fields)
    {
        fields("openSoundID", openSoundID, ContentNames::Sound)("ambientSound", ambientSound, ContentNames::Sound)(
            "engineSound", engineSound, ContentNames::Sound);
    }
};

class ParachuteInfo final : public ClothesInfo
{
public:
    void Describe(Fields& fields) override;

    AnimatorController* animatorController = nullptr; // of the parachute itself
    float rotationOffset = 0.0f;                      // metres from the feet to the point that it turns about
    ParachuteSoundConfig soundConfig;
    ParachuteControlType parachuteType = ParachuteControlType::None;
};
