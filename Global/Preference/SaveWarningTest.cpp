#include "Engine/Interface/Button.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class SaveWarningTest : public MissionTest
{
protected:
    bool IsTold() { return Scenes::FindObject("Dialogs/Message")->IsActive(); }
};
}

TEST_F(SaveWarningTest, WhoseProgressIsNotSavedIsToldOnceAndAtLeisure)
{
    KnockPlayerDown();
    KeyValueStore::Main().Open("/dev/null/Saved.json");
    EXPECT_FALSE(KeyValueStore::Main().SaveNow());
    ExpectError("Saved data");
    world.Run(0.5f);
    EXPECT_FALSE(IsTold());
    RunUntil([this] { return IsTold(); });
    EXPECT_EQ(Time::Scale(), 0.0f);

    Scenes::FindObject("Dialogs/Message/Panel/Ok")->Get<Button>()->Click();
    EXPECT_EQ(Time::Scale(), 1.0f);
    world.Run(20.0f);
    EXPECT_FALSE(IsTold());
}
