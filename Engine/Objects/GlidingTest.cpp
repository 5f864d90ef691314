/*
 * Checks how objects moved by physics steps are seen in frames. A Glider moves its object in the
 * way that the scene names, and records its place in Frame, where it is the true one, and in
 * LateFrame, where it is the shown one. The tests run frames of chosen lengths and compare these
 * lists, or hook a change into one step or one LateFrame.
 */
#include "Engine/Objects/Gliding.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/GlidingPoint.h"
#include "Engine/Objects/Routine.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"

#include <functional>
#include <utility>

namespace
{
constexpr float GlideSpeed = 6.0f; // metres a second

// Moves its object in one of the ways in which a physics step can, and notes where others see it.
class Glider final : public Component
{
public:
    void Started() override
    {
        if (way == "velocity")
            Object().Get<Rigidbody>()->SetVelocity({GlideSpeed, 0, 0});
        if (way == "routine")
            StartRoutine(Move());
    }

    void PhysicsStep() override
    {
        // Puts an empty function in its place and calls the old one, so a hook runs in one step
        // only.
        std::exchange(inStep, [] {})();
        if (way == "callback")
            Object().SetPosition(Next());
        if (way == "parent")
            Object().Parent()->SetPosition(Next());
        if (way == "target")
            Object().Get<Rigidbody>()->MoveTo(Next(), {});
    }

    void Frame() override { truePlaces.push_back(Object().Position().x); }

    void LateFrame() override
    {
        shownPlaces.push_back(Object().Position().x);
        // The point is given only the true place, and has to arrive at what the object itself
        // shows.
        shownPoints.push_back(point.Follow({truePlaces.back(), 0, 0}).x);
        std::exchange(inLateFrame, [] {})();
    }

    void Describe(Fields& fields) override { fields("way", way); }

    std::vector<float> truePlaces;
    std::vector<float> shownPlaces;
    std::vector<float> shownPoints;
    std::function<void()> inStep = [] {};
    std::function<void()> inLateFrame = [] {};

private:
    // Also serves to move the parent: as long as the ball lies at the cart's origin, putting the
    // cart here takes the ball one step on.
    Vector3 Next() const { return Object().Position() + Vector3{GlideSpeed * Time::Step(), 0, 0}; }

    Routine Move()
    {
        while (true)
        {
            // Waits first, because StartRoutine runs the first stretch at once, which would move
            // the object outside a step.
            co_await Wait::NextPhysicsStep();
            Object().SetPosition(Next());
        }
    }

    // A value that none of the callbacks knows, such as an empty one, leaves the object still, so
    // that only the hooks move it.
    std::string way;
    GlidingPoint point;
};
const ComponentClass<Glider> gliderClass{"TestGlider"};

class GlidingTest : public WorldTest
{
protected:
    // The body fields go into the scene as JSON text. When they are empty, the ball gets no
    // Rigidbody.
    SceneObject& Load(const std::string& way, const std::string& bodyFields)
    {
        LoadScene(R"({"objects": [{"name": "Cart", "children": [{"name": "Ball", "components": [
            "SphereCollider", {"class": "TestGlider", "way": ")" +
                  way + "\"}" + (bodyFields.empty() ? "" : R"(, {"class": "Rigidbody", )" + bodyFields + "}") +
                  "]}]}]}");
        return *Scenes::Active().Find("Cart/Ball");
    }
};
}

TEST_F(GlidingTest, WhateverMovesInStepsIsSeenToGoEvenly)
{
    struct Case
    {
        const char* way;
        const char* body;
    };
    for (const auto& [way, body] : {Case{"velocity", R"("gravity": false)"}, Case{"target", R"("kinematic": true)"},
                                    Case{"callback", ""}, Case{"parent", ""}, Case{"routine", ""}})
        for (const float rate : {144.0f, 60.0f, 30.0f})
        {
            SCOPED_TRACE(std::string(way) + " at " + std::to_string(rate) + " frames a second");
            const auto& glider = *Load(way, body).Get<Glider>();
            for (int i = 0; i < 40; ++i)
                world.RunFrame(1.0f / rate);
            // The first ten frames are left out, as the motion may still be setting in.
            for (size_t i = 10; i < 40; ++i)
            {
                // Each frame must show the same way: 0.1 metres at 60 frames a second, 0.2 at 30.
                EXPECT_NEAR(glider.shownPlaces[i] - glider.shownPlaces[i - 1], GlideSpeed / rate, 0.001f);
                EXPECT_NEAR(glider.shownPoints[i], glider.shownPlaces[i], 0.001f);
                // The remainder is the distance to the nearest whole number of steps. Near 0 means
                // that Frame never sees a place in between.
                EXPECT_NEAR(std::remainder(glider.truePlaces[i], GlideSpeed * Time::Step()), 0.0f, 0.001f);
            }
        }
}

TEST_F(GlidingTest, WhatAStepPutsSomewhereIsSeenThere)
{
    SceneObject& ball = Load("", "");
    auto& glider = *ball.Get<Glider>();
    // Makes the change within the next step and tells where LateFrame then sees the ball. Each
    // call goes on from where the one before has left it.
    const auto seenAfter = [&](std::function<void()> change)
    {
        glider.inStep = std::move(change);
        world.RunFrame(Time::Step());
        return glider.shownPlaces.back();
    };
    // The frame is as long as a step, so the progress is 0 and the ball is still seen where it was
    // before.
    EXPECT_EQ(seenAfter([&] { ball.SetPosition({1, 0, 0}); }), 0.0f) << "it has yet to glide there";
    EXPECT_EQ(seenAfter([&] { ball.SetPosition({9, 0, 0}); }), 9.0f) << "too far for a step";
    // From 9 to 8 is near enough to glide, so only being switched off and on can make it appear at
    // 8 at once. The same goes for the new parent and the way from 8 to 7.
    EXPECT_EQ(seenAfter(
                  [&]
                  {
                      ball.SetActive(false);
                      ball.SetPosition({8, 0, 0});
                      ball.SetActive(true);
                  }),
              8.0f)
        << "came into view";
    EXPECT_EQ(seenAfter(
                  [&]
                  {
                      ball.SetParent(nullptr);
                      ball.SetPosition({7, 0, 0});
                  }),
              7.0f)
        << "has another parent";
}

TEST_F(GlidingTest, WhatAFramePutsSomewhereStaysThere)
{
    SceneObject& ball = Load("velocity", R"("gravity": false)");
    auto& glider = *ball.Get<Glider>();
    world.Run(0.5f);
    // LateFrame moves the ball away from its shown place, so TakeBack must leave it there.
    glider.inLateFrame = [&] { ball.SetPosition({100, 0, 0}); };
    world.RunFrame(0.0f);
    EXPECT_EQ(ball.Position().x, 100.0f);
    EXPECT_TRUE(Physics::IsTouching(QueryShape::Sphere({100, 0, 0}, 0.1f)));
    world.Run(0.1f);
    // At 6 metres a second, 0.1 seconds add 0.6 metres. The tolerance allows for time that doesn't
    // fill a whole step.
    EXPECT_NEAR(ball.Position().x, 100.6f, 0.13f);
    // A glide from the old place would show it short of 100.
    EXPECT_GE(glider.shownPlaces.back(), 100.0f);
}
