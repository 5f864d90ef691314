/*
 * Plays a flock through a small scene in steps of 0.02 seconds. Load builds the flock and its
 * spawn with the given anchors and spawns it at once; Run then updates the flock before each world
 * frame. The tests change the anchors and the player's place and look at state, movement and
 * release.
 */
#include "Mission/NonInteractiveEnvironment/Flock3D.h"

#include "Engine/Testing/WorldTest.h"

// Three birds on the ground at the origin, with two places in the air.
class Flock3DTest : public WorldTest
{
protected:
    void Load(const std::string& anchors)
    {
        Scene& scene = LoadScene(R"({"objects": [
            {"name": "Flock", "template": "/Animals/Bird"},
            {"name": "Spawn", "components": [{"class": "FlockSpawn", "scareBound": {"centre": [0, 0, 0], "size": [8, 4, 8]},
                "spawnPositions": ["./A", "./B", "./C"], "anchors": )" +
                                 anchors + R"(}], "children": [
                {"name": "A"}, {"name": "B", "position": [1, 0, 0]}, {"name": "C", "position": [0, 0, 1]}]}]})");
        flock = scene.Find("Flock")->Get<Flock3D>();
        animals = scene.Find("Flock")->Get<ParticleSystem>();
        spawn = scene.Find("Spawn")->Get<FlockSpawn>();
        flock->Spawn(*spawn);
    }

    void Run(float seconds, const Vector3& player)
    {
        for (float time = 0.0f; time < seconds; time += 0.02f)
        {
            // The player's velocity is zero here, so a scared flock starts at just its maxSpeed.
            flock->UpdateProcess(player, {});
            world.RunFrame(0.02f);
        }
    }

    static constexpr Vector3 Far{100, 0, 0};
    Flock3D* flock = nullptr;
    ParticleSystem* animals = nullptr;
    FlockSpawn* spawn = nullptr;
};

TEST_F(Flock3DTest, RisesBeforeOnesFeetAndFliesFromPlaceToPlace)
{
    Load(R"([{"LimitBound": {"centre": [0, 20, 40], "size": [16, 8, 16]}, "LimitAnchor": "."},
             {"LimitBound": {"centre": [0, 20, -40], "size": [16, 8, 16]}, "LimitAnchor": "."}])");
    // The player is far outside the scare bound, so the birds rest and the center is still that of
    // the first one, at the origin.
    Run(1.0f, Far);
    EXPECT_EQ(flock->CurrentState(), FlockState::Idle);
    EXPECT_EQ(flock->FlockWorldCenter(), Vector3::Zero);

    // Two metres from the origin is inside the scare bound, which sets the flock off.
    Run(8.0f, {2, 0, 0});
    EXPECT_EQ(flock->CurrentState(), FlockState::Run);
    bool wasNorth = false, wasSouthAfter = false;
    for (int i = 0; i < 30; ++i)
    {
        Run(1.0f, Far);
        wasNorth |= flock->FlockWorldCenter().z > 30.0f;
        // The south counts only once the north was reached, which shows that the flock went on
        // from the first anchor to the second.
        wasSouthAfter |= wasNorth && flock->FlockWorldCenter().z < -30.0f;
        for (const Particle& animal : animals->Particles())
        {
            // This leaves a little room for rounding above the default maxSpeed of 15.
            EXPECT_LT(animal.velocity.Length(), 15.1f);
            EXPECT_LT(Distance(animal.position, flock->FlockWorldCenter()), 40.0f);
        }
    }
    EXPECT_TRUE(wasSouthAfter);

    flock->Release();
    EXPECT_EQ(animals->Count(), 0);
    EXPECT_FALSE(spawn->Occupied);
}

TEST_F(Flock3DTest, OutlivesAPlaceWithoutWaysAndTheLocation)
{
    // Without anchors the flock has nowhere to fly, so it stays Idle even with the player in its
    // midst.
    Load("[]");
    Run(1.0f, Vector3::Zero);
    EXPECT_EQ(flock->CurrentState(), FlockState::Idle);
    // The flock's reference to the spawn becomes empty, and the next update releases the flock.
    spawn->Object().DestroyNow();
    Run(0.1f, Vector3::Zero);
    EXPECT_EQ(flock->CurrentState(), FlockState::ReadyForSpawn);
    EXPECT_EQ(animals->Count(), 0);
}
