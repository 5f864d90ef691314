#include "Global/Sound/SoundInfo.h"

#include "Common/Database/Database.h"
#include "Engine/Maths/Random.h"

static const AssetClass<SoundInfo> assetClass{"SoundInfo"};
static const AssetClass<Database<SoundInfo>> databaseClass{"SoundDatabase"};

void SoundInfo::Describe(Fields& fields)
{
    fields("soundType", soundType)("sourceTemplate", sourceTemplate)("clips", clips);
}

void SoundInfo::Loaded()
{
    if (clips.empty())
        throw DataError("sound '" + soundType + "' has no clips");
}

AudioClip& SoundInfo::GetRandomClip() const
{
    return *clips[Random::Range(0, static_cast<int>(clips.size()))];
}
