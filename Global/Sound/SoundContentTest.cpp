#include "Common/Database/Database.h"
#include "Engine/Data/Templates.h"
#include "Engine/Testing/WorldTest.h"
#include "Global/Sound/SoundInfo.h"

using SoundContentTest = WorldTest;

TEST_F(SoundContentTest, EverySoundCanBePlayed)
{
    Templates::Get("Templates/Sound");
    for (const SoundInfo* sound : Assets::Get<Database<SoundInfo>>("Databases/Sounds").GetEntities())
    {
        AudioSource& source = *SceneObject::Copy(sound->GetSourceTemplate().Object()).Get<AudioSource>();
        source.SetClip(&sound->GetRandomClip());
        source.Play();
        EXPECT_TRUE(source.IsPlaying()) << sound->GetName();
        EXPECT_GT(source.Gain(), 0.0f) << sound->GetName();
    }
}
