#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"

#include <memory>

// The background sounds of a location.
class LocationAmbient final : public Asset, public IInfo
{
public:
    // Heard strictly inside a box.
    struct BoundSound
    {
        std::string soundString;
        Vector3 min;
        Vector3 max;

        bool Contains(const Vector3& point) const;
        void Describe(Fields& fields);
    };

    // Heard where no box holds and no other point is nearer.
    struct PointSound
    {
        Vector3 position;
        std::string soundString;

        void Describe(Fields& fields);
    };

    struct Sounds
    {
        std::vector<BoundSound> boundSoundList;
        std::vector<PointSound> pointSoundList;

        // Empty when there is none.
        const std::string& SoundAt(const Vector3& position) const;
        void Describe(Fields& fields);
    };

    const std::string& GetName() const override { return locationName; }

    // Shared with the thread that searches it.
    std::shared_ptr<const Sounds> GetSounds() const { return std::make_shared<const Sounds>(sounds); }

    void Describe(Fields& fields) override;

private:
    std::string locationName;
    Sounds sounds;
};
