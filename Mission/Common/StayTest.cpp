#include "Mission/Common/Stay.h"

#include "Engine/Physics/Rigidbody.h"
#include "Engine/Testing/WorldTest.h"

namespace
{
class StayTest : public WorldTest
{
protected:
    StayTest() { LoadScene(R"({"objects": []})"); }

    bool LastsThrough(float seconds, const Vector3& position)
    {
        bool lasts = false;
        for (float time = 0.0f; time < seconds; time += 0.02f)
        {
            world.RunFrame(0.02f);
            lasts = stay.Lasts(position);
        }
        return lasts;
    }

    Stay stay;
};
}

TEST_F(StayTest, WhoTremblesStaysUntilHeGoesAway)
{
    EXPECT_FALSE(LastsThrough(1.0f, {5, 0, 0}));
    EXPECT_TRUE(LastsThrough(0.4f, {5.2f, 0, 0}));
    EXPECT_FALSE(LastsThrough(1.0f, {5.4f, 0, 0}));
    EXPECT_FALSE(LastsThrough(0.4f, {5, 0, 0})) << "he was away";
    EXPECT_TRUE(LastsThrough(1.0f, {5, 0, 0}));
}

TEST_F(StayTest, WhoFallsStaysNowhereNotEvenAtTheTopOfAJump)
{
    SceneObject& ball = SceneObject::Create("Ball");
    auto& body = ball.Add<Rigidbody>();
    for (const float speed : {0.0f, 1.0f, 2.0f, 2.2f, 4.0f, 4.5f, 7.0f, 15.0f})
        for (const float radius : {0.25f, 1.0f})
        {
            stay = {};
            body.SetVelocity(Vector3::Up * speed);
            for (int step = 0; step < 200; ++step)
            {
                world.RunFrame(0.02f);
                ASSERT_FALSE(stay.Lasts(ball.Position(), radius)) << speed << " m/s, " << radius << " m";
            }
        }
}
