#include "Mission/Ambient/LocationAmbient.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"

static const AssetClass<LocationAmbient> assetClass{"LocationAmbient"};
static const AssetClass<Database<LocationAmbient>> databaseClass{"AmbientDatabase"};

void LocationAmbient::BoundSound::Describe(Fields& fields)
{
    fields("soundString", soundString, ContentNames::Sound)("min", min)("max", max);
}

void LocationAmbient::PointSound::Describe(Fields& fields)
{
    fields("position", position)("soundString", soundString, ContentNames::Sound);
}

void LocationAmbient::Sounds::Describe(Fields& fields)
{
    fields("boundSoundList", boundSoundList)("pointSoundList", pointSoundList);
}

void LocationAmbient::Describe(Fields& fields)
{
    fields("locationName", locationName);
    sounds.Describe(fields);
}

bool LocationAmbient::BoundSound::Contains(const Vector3& p) const
{
    return min.x < p.x && p.x < max.x && min.y < p.y && p.y < max.y && min.z < p.z && p.z < max.z;
}

const std::string& LocationAmbient::Sounds::SoundAt(const Vector3& position) const
{
    for (const BoundSound& sound : boundSoundList)
        if (sound.Contains(position))
            return sound.soundString;

    static const std::string none;
    const std::string* nearest = &none;
    float nearestDistance = INFINITY;
    for (const PointSound& sound : pointSoundList)
        if (const float distance = SquaredDistance(sound.position, position); distance <= nearestDistance)
        {
            nearestDistance = distance;
            nearest = &sound.soundString;
        }
    return *nearest;
}
