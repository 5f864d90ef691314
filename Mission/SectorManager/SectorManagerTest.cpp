/*
 * Checks which sectors of the city are awake while a walker moves, and which of them are reported
 * as changed. The fixture makes the walker the camera's follow target, and two listeners append
 * the sectors of their events to slept and woke. GoTo jumps to a place and empties these records,
 * whereas Move walks frame by frame and keeps them, so what a test reads after Move stems from
 * that walk alone.
 */
#include "Engine/Objects/SceneObject.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/Testing/CameraServices.h"
#include "Mission/Testing/StillCamera.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;
using Sectors = std::vector<int>;

// Ten by ten sectors of 100 m around the origin; the camera follows a walker.
class SectorManagerTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        StartServices(R"("QuietSceneLoading", "SectorManager")");
        sectors = &Bean<ISectorManager>();
        sectors->AddListener<SectorDeactivateEvent>(this, &SectorManagerTest::Slept, EventContextType::Global);
        sectors->AddListener<SectorActivateEvent>(this, &SectorManagerTest::Woke, EventContextType::Global);
        walker = &SceneObject::Create("Walker");
        Bean<ICameraManager>().SetFollowTarget(walker, false);
        GoTo({50, 0, 50});
    }

    // Stands there; the sectors are told and forgotten.
    void GoTo(const Vector3& position)
    {
        walker->SetPosition(position);
        sectors->UpdateActiveSectorsNow();
        world.Run(2.5f);
        // The clearing comes last, after 2.5 s of standing still, so that events set off by the
        // jump don't count in what follows.
        slept.clear(), woke.clear();
        updates = 0;
    }

    void Move(const Vector3& velocity, float seconds)
    {
        for (float time = 0.0f; time < seconds; time += 0.02f)
        {
            // At 10 m/s this is 0.2 m a frame, so the manager sees a steady walk and not a jump.
            walker->SetPosition(walker->Position() + velocity * 0.02f);
            world.RunFrame(0.02f);
        }
    }

    Sectors Active()
    {
        Sectors active;
        sectors->GetAllActiveSectors(active);
        return active;
    }

    void Slept(const SectorEventParametrs& event)
    {
        slept.insert(slept.end(), event.sectors.begin(), event.sectors.end());
        ++updates;
    }
    void Woke(const SectorEventParametrs& event)
    {
        woke.insert(woke.end(), event.sectors.begin(), event.sectors.end());
    }

    ISectorManager* sectors = nullptr;
    SceneObject* walker = nullptr;
    Sectors slept;
    Sectors woke;
    int updates = 0;
};
}

TEST_F(SectorManagerTest, KnowsWhereEverythingLies)
{
    EXPECT_EQ(sectors->GetSector({-500, 0, -500}), 0);
    // Sectors count along x first, then along z, and height is ignored: (-399 + 500) / 100 gives
    // 1, (-299 + 500) / 100 gives 2, and 2 * 10 + 1 = 21.
    EXPECT_EQ(sectors->GetSector({-399, 900, -299}), 21);
    // The far edge itself still gets an answer, -1; just beyond it the call throws.
    EXPECT_EQ(sectors->GetSector({500, 0, 0}), -1);
    EXPECT_THROW(sectors->GetSector({500.01f, 0, 0}), std::invalid_argument);
    EXPECT_FALSE(sectors->IsInActiveSector({500.01f, 0, 0}));
    for (const Vector3& edge : {Vector3{500, 0, 0}, {0, 0, 500}, {-500.01f, 0, 0}, {0, 0, -500.01f}})
        EXPECT_FALSE(sectors->IsInCity(edge));
    EXPECT_TRUE(sectors->IsInCity({-500, 0, -500}));
    EXPECT_TRUE(sectors->IsInActiveSector({149, 0, -49}));
    EXPECT_EQ(sectors->GetSectorCenter(21), Vector3(-350, 0, -250));
    EXPECT_FLOAT_EQ(sectors->DistanceBetweenSectors(0, 11), std::sqrt(2.0f));

    Sectors around;
    sectors->GetAroundSectors(-1, around);
    sectors->GetAroundSectors(100, around);
    EXPECT_THAT(around, ElementsAre());
    sectors->GetAroundSectors(0, around);
    sectors->GetAroundSectors(0, around);
    EXPECT_THAT(around, ElementsAre(10, 1, 11, 0));
}

TEST_F(SectorManagerTest, WakesWhatComesNearAndSendsTheRestToSleep)
{
    Move({10, 0, 0}, 3.0f);
    EXPECT_EQ(updates, 0);
    Move({10, 0, 0}, 4.0f);
    // The walk ends at x = 120, so it leads from sector 55 into 56: the column with x index 4
    // drops out and the one with 7 comes in.
    EXPECT_THAT(slept, ElementsAre(44, 54, 64));
    EXPECT_THAT(woke, ElementsAre(47, 57, 67));
    EXPECT_EQ(updates, 1);
}

TEST_F(SectorManagerTest, LooksAheadOfAFastOne)
{
    Move({20, 0, 0}, 4.0f);
    // Nine around sector 56, and 48, 58 and 68 ahead of them.
    EXPECT_EQ(Active().size(), 12u);
    EXPECT_TRUE(sectors->IsInActiveSector({350, 0, 0}));
    GoTo({50, 0, 50});
    Move({15, 0, 15}, 5.0f);
    // Sector 66 and the one diagonally ahead, 77, have nine each and share four: 9 + 9 - 4 = 14.
    EXPECT_EQ(Active().size(), 14u);
    GoTo({350, 0, 50});
    Move({20, 0, 0}, 4.0f);
    EXPECT_EQ(Active().size(), 6u); // nothing lies ahead
}

TEST_F(SectorManagerTest, KeepsWatchAroundOtherObjects)
{
    SceneObject& camera = SceneObject::Create("Camera");
    camera.SetPosition({-450, 0, -450});
    sectors->AddAdditionalTrackTransform(camera);
    world.Run(5.0f);
    EXPECT_GE(updates, 2);
    EXPECT_THAT(woke, ElementsAre(10, 1, 11, 0));
    sectors->RemoveAdditionalTrackTransform(camera);
    world.Run(2.5f);
    // slept wasn't cleared in between, so this also shows that the events counted above came
    // without sectors.
    EXPECT_THAT(slept, ElementsAre(10, 1, 11, 0));
    updates = 0;
    world.Run(5.0f);
    EXPECT_EQ(updates, 0);
}

TEST_F(SectorManagerTest, StaysAsItIsWhileTheTargetIsOutside)
{
    const Sectors before = Active();
    walker->SetPosition({900, 0, 0});
    world.Run(5.0f);
    sectors->UpdateActiveSectorsNow();
    EXPECT_EQ(Active(), before);
    walker->SetPosition({-450, 0, -450});
    world.Run(0.1f);
    EXPECT_THAT(Active(), ElementsAre(10, 1, 11, 0));
}
