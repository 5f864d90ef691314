/*
 * Checks that a smooth body glides evenly from frame to frame while its true place moves on in
 * whole steps. The fixture sends a ball without gravity along x at 6 metres a second, and a
 * component on the ball notes its place in Frame and again in LateFrame. The tests then measure
 * the gaps between the noted places.
 */
#include "Engine/Physics/Physics.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"

namespace
{
class Onlooker final : public Component
{
public:
    void Frame() override { truePlaces.push_back(Object().Position().x); }
    void LateFrame() override
    {
        seenPlaces.push_back(Object().Position().x);
        // The place was noted before this move, and exchange clears the flag, so the move happens
        // once.
        if (std::exchange(movesIt, false))
            Object().SetPosition({100, 0, 0});
    }

    std::vector<float> truePlaces;
    std::vector<float> seenPlaces;
    bool movesIt = false;
};
const ComponentClass<Onlooker> onlookerClass{"TestOnlooker"};

class SmoothBodyTest : public WorldTest
{
protected:
    SmoothBodyTest()
    {
        LoadScene(R"({"objects": [{"name": "Ball", "position": [1, 0, 0], "components": [
            "SphereCollider", {"class": "Rigidbody", "gravity": false, "smooth": true}, "TestOnlooker"]}]})");
        onlooker = Scenes::Active().Find("Ball")->Get<Onlooker>();
        onlooker->Object().Get<Rigidbody>()->SetVelocity({6, 0, 0});
        world.Run(0.5f);
    }

    Onlooker* onlooker;
};
}

TEST_F(SmoothBodyTest, GlidesFromFrameToFrame)
{
    const std::vector<float>& places = onlooker->seenPlaces;
    EXPECT_EQ(places.front(), 1.0f);
    for (size_t i = 5; i < places.size(); ++i)
        EXPECT_NEAR(places[i] - places[i - 1], 0.1f, 0.001f);
    // The remainder is the distance to the nearest multiple, so a place just short of one passes,
    // too: 1.24 is two steps of 0.12 from the start.
    for (const float place : onlooker->truePlaces)
        EXPECT_NEAR(std::remainder(place - 1.0f, 0.12f), 0.0f, 0.001f) << "a step's way from the last one";
}

TEST_F(SmoothBodyTest, GlidesWhenItIsMovedByHand)
{
    auto& body = *onlooker->Object().Get<Rigidbody>();
    body.SetKinematic(true);
    onlooker->seenPlaces.clear();
    for (int i = 0; i < 30; ++i)
    {
        // One step's way for two frames, so each frame has to show half of it, 0.06.
        body.MoveTo(body.Object().Position() + Vector3{0.12f, 0, 0}, body.Object().Rotation());
        world.RunFrame(0.01f); // two frames a step
        world.RunFrame(0.01f);
    }
    const std::vector<float>& places = onlooker->seenPlaces;
    for (size_t i = 5; i < places.size(); ++i)
        EXPECT_NEAR(places[i] - places[i - 1], 0.06f, 0.001f);
}

TEST_F(SmoothBodyTest, StaysWhereItIsPut)
{
    onlooker->movesIt = true;
    world.RunFrame(0.0f);
    EXPECT_EQ(onlooker->Object().Position().x, 100.0f);
    EXPECT_TRUE(Physics::IsTouching(QueryShape::Sphere({100, 0, 0}, 0.1f)));
    world.Run(0.1f);
    // 0.1 seconds at 6 metres a second make 0.6; the tolerance is a little more than one step of
    // 0.12.
    EXPECT_NEAR(onlooker->Object().Position().x, 100.6f, 0.13f);
    // Smoothing that went on from the old place would show something below 100.
    EXPECT_GE(onlooker->seenPlaces.back(), 100.0f);
}
