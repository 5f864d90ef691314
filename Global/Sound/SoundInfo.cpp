#include "Global/Sound/SoundInfo.h"

#include "Common/Database/Database.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Maths/RunGenerator.h"

static const AssetClass<SoundInfo> assetClass{"SoundInfo"};
static const AssetClass<Database<SoundInfo>> databaseClass{"SoundDatabase"};

// Its own, so that a new sound changes nothing in the game.
static RunGenerator soundChance;

void SoundInfo::Describe(Fields& fields)
{
    fields("soundType", soundType)("clips", clips);
    Required(fields)("sourceTemplate", sourceTemplate);
    fields("pitchVariation", pitchVariation);
}

void SoundInfo::Loaded()
{
    if (clips.empty())
        throw DataError("sound '" + soundType + "' has no clips");
}

AudioClip& SoundInfo::GetRandomClip() const
{
    return *clips[soundChance.Range(0, static_cast<int>(clips.size()))];
}

float SoundInfo::GetRandomStart(const AudioClip& clip)
{
    return soundChance.Range(0.0f, clip.Length());
}

float SoundInfo::GetRandomPitch() const
{
    return 1.0f + soundChance.Range(-pitchVariation, pitchVariation);
}
