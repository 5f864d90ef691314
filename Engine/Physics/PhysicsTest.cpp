#include "Engine/Physics/Physics.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Joint.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Testing/AllocationCount.h"
#include "Engine/Testing/WorldTest.h"

#include <fmt/format.h>

namespace
{
struct Report
{
    std::string receiver;
    std::string other;
    Vector3 normal;
    Vector3 relativeVelocity;
    Vector3 impulse;
    Rigidbody* otherBody;
};

// Notes what touches its object.
class PhysicsWitness final : public Component
{
public:
    static inline std::vector<Report> hits;
    static inline std::vector<std::string> triggers;
    static inline bool removesBody = false;
    static inline bool hidesOthers = false;
    static inline bool hidesVisitors = false;
    static inline bool givesWay = false;

    void CollisionEntered(const Collision& collision) override
    {
        const ContactPoint& contact = collision.contacts.front();
        EXPECT_EQ(contact.otherCollider, collision.collider);
        hits.push_back({Object().Name(), collision.collider->Object().Name(), contact.normal,
                        collision.relativeVelocity, collision.impulse, collision.body});
        if (Rigidbody* body = Object().Get<Rigidbody>(); body && removesBody)
            Object().Remove(*body);
        if (hidesOthers)
            collision.collider->Object().SetActive(false);
        if (givesWay && collision.body)
        {
            collision.body->ForgetHits();
            Object().SetActive(false);
        }
    }
    void TriggerEntered(Collider& other) override
    {
        Note("enters", other);
        if (hidesVisitors)
            other.Object().SetActive(false);
    }
    void TriggerStayed(Collider& other) override
    {
        if (triggers.back() != Object().Name() + ": " + other.Object().Name() + " stays")
            Note("stays", other);
    }
    void TriggerExited(Collider& other) override { Note("leaves", other); }

private:
    void Note(const char* what, Collider& other)
    {
        triggers.push_back(Object().Name() + ": " + other.Object().Name() + " " + what);
    }
};
const ComponentClass<PhysicsWitness> physicsWitnessClass{"TestWitness"};

class PhysicsTest : public WorldTest
{
protected:
    PhysicsTest()
    {
        PhysicsWitness::hits.clear();
        PhysicsWitness::triggers.clear();
        PhysicsWitness::removesBody = PhysicsWitness::hidesOthers = PhysicsWitness::hidesVisitors = false;
        PhysicsWitness::givesWay = false;
    }

    SceneObject& Find(const char* path) { return *Scenes::Active().Find(path); }
    Rigidbody& Body(const char* path) { return *Find(path).Get<Rigidbody>(); }
    Collider& Shape(const char* path) { return *Find(path).Get<Collider>(); }

    void Steps(int count)
    {
        for (int i = 0; i < count; ++i)
            world.RunFrame(0.02f);
    }
};

constexpr auto ground = R"({"name": "Ground", "position": [0, -0.5, 0], "components": [
    {"class": "BoxCollider", "size": [100, 1, 100]}, "TestWitness"]})";

std::string SceneWith(const std::string& objects)
{
    return R"({"objects": [)" + objects + "]}";
}
}

TEST_F(PhysicsTest, ACrateLandsAndBothSidesAreToldOnce)
{
    LoadScene(SceneWith(std::string(ground) + R"(, {"name": "Crate", "position": [0, 2, 0], "components": [
        "BoxCollider", {"class": "Rigidbody", "mass": 10, "angularDamping": 0}, "TestWitness"]})"));
    Steps(200);
    EXPECT_NEAR(Find("Crate").Position().y, 0.5f, 0.02f);
    EXPECT_EQ(Body("Crate").Velocity(), Vector3::Zero);

    ASSERT_EQ(PhysicsWitness::hits.size(), 2u);
    const float speed = std::sqrt(2.0f * 9.81f * 1.5f);
    for (const Report& hit : PhysicsWitness::hits)
    {
        const bool isCrate = hit.receiver == "Crate";
        const Vector3 up = isCrate ? Vector3::Up : -Vector3::Up;
        EXPECT_EQ(hit.other, isCrate ? "Ground" : "Crate");
        EXPECT_EQ(hit.otherBody, isCrate ? nullptr : &Body("Crate"));
        EXPECT_NEAR(Dot(hit.normal, up), 1.0f, 0.001f);
        EXPECT_NEAR(Dot(hit.relativeVelocity, hit.normal), speed, 0.3f);
        EXPECT_NEAR(Dot(hit.impulse, hit.normal), speed * 10.0f, 3.0f);
    }
}

TEST_F(PhysicsTest, ForcesWorkByTheirMode)
{
    struct Case
    {
        ForceMode mode;
        float speed;
    };
    const Case cases[] = {{ForceMode::Force, 10.0f / 4.0f * 0.02f},
                          {ForceMode::Impulse, 10.0f / 4.0f},
                          {ForceMode::VelocityChange, 10.0f},
                          {ForceMode::Acceleration, 10.0f * 0.02f}};
    LoadScene(SceneWith(R"({"name": "Ball", "components": ["SphereCollider",
        {"class": "Rigidbody", "mass": 4, "gravity": false, "angularDamping": 0}]})"));
    Rigidbody& ball = Body("Ball");
    for (const auto& [mode, speed] : cases)
    {
        // A written velocity and forces before and after it all count.
        ball.AddForce({5, 0, 0}, mode);
        ball.SetVelocity({0, 3, 0});
        ball.AddForce({5, 0, 0}, mode);
        EXPECT_EQ(ball.Velocity(), (Vector3{0, 3, 0}));
        Steps(1);
        EXPECT_NEAR(ball.Velocity().x, speed, 1e-4f) << ToText(mode);
        EXPECT_NEAR(ball.Velocity().y, 3.0f, 1e-4f);
    }

    // Off its centre a push also turns, whatever the mass, left-handed: a push forward on the right side turns left.
    ball.SetVelocity({});
    ball.AddForceAt({0, 0, 1}, ball.Object().Position() + Vector3{0.5f, 0, 0}, ForceMode::VelocityChange);
    Steps(1);
    EXPECT_NEAR(ball.Velocity().z, 1.0f, 1e-4f);
    EXPECT_NEAR(ball.AngularVelocity().y, -0.5f / (0.4f * 0.25f), 0.01f);

    // A damping above 1 stops within a second, a very large one at once.
    ball.SetAngularVelocity({});
    ball.SetVelocity({10, 0, 0});
    ball.SetDamping(2.0f);
    Steps(1);
    EXPECT_NEAR(ball.Velocity().x, 10.0f * (1.0f - 2.0f * 0.02f), 1e-4f);
    ball.SetDamping(100.0f);
    Steps(1);
    EXPECT_EQ(ball.Velocity().x, 0.0f);
}

TEST_F(PhysicsTest, LocksHoldAFigureUpright)
{
    LoadScene(SceneWith(std::string(ground) + R"(, {"name": "Figure", "position": [0, 0.01, 0], "components": [
        {"class": "CapsuleCollider", "centre": [0, 0.9, 0], "height": 1.8, "radius": 0.3},
        {"class": "Rigidbody", "mass": 70, "locks": ["RotationX", "RotationZ"]}]})"));
    Rigidbody& figure = Body("Figure");
    figure.AddForceAt({300, 0, 0}, {0, 1.8f, 0.3f}, ForceMode::Impulse);
    Steps(50);
    EXPECT_NEAR(figure.Object().Up().y, 1.0f, 1e-4f);
    EXPECT_GT(figure.Object().Position().x, 1.0f);
    EXPECT_GT(Angle(figure.Object().Rotation(), Quaternion::Identity), 1.0f);
}

TEST_F(PhysicsTest, QueriesFindEachShape)
{
    const char* shapes[] = {
        R"("BoxCollider")", R"("SphereCollider")", R"({"class": "CapsuleCollider", "height": 1, "radius": 0.5})",
        R"({"class": "MeshCollider", "points": [[-0.5, -0.5, -0.5], [-0.5, 0.5, -0.5], [0.5, 0.5, -0.5], [0.5, -0.5, -0.5]],
                                "triangles": [0, 1, 2, 0, 2, 3]})",
        R"({"class": "MeshCollider", "convex": true, "points": [[-0.5, -0.5, -0.5], [-0.5, 0.5, -0.5],
                                [0.5, 0.5, -0.5], [0.5, -0.5, -0.5], [0, 0, 0.5]]})"};
    for (const char* shape : shapes)
        for (const bool hasBody : {false, true})
        {
            SCOPED_TRACE(std::string(shape) + (hasBody ? " on a body" : ""));
            LoadScene(
                SceneWith(R"({"name": "Root", "position": [0, 0, 50], "components": [)" +
                          std::string(hasBody ? R"({"class": "Rigidbody", "kinematic": true}, "SphereCollider")" : "") +
                          R"(], "children": [{"name": "Target", "position": [3, 0, -30], "scale": 2, "components": [)" +
                          shape + "]}]}"));
            const Collider* target = &Shape("Root/Target");
            const Vector3 start{3, 0, 0};
            RaycastHit hit;
            ASSERT_TRUE(Physics::Raycast(start, {0, 0, 5}, 100.0f, hit));
            EXPECT_EQ(hit.collider, target);
            EXPECT_NEAR(hit.distance, 19.0f, 0.02f);
            EXPECT_NEAR(hit.normal.z, -1.0f, 0.01f);
            EXPECT_EQ(hit.Body(), hasBody ? &Body("Root") : nullptr);
            EXPECT_FALSE(Physics::Raycast(start, Vector3::Forward, 18.9f));
            EXPECT_FALSE(Physics::Raycast(start + Vector3{1.1f, 0, 0}, Vector3::Forward, 40.0f));
            EXPECT_FALSE(Physics::Raycast(start, Vector3::Zero, 100.0f));

            for (const QueryShape& swept : {QueryShape::Sphere(start, 0.5f), QueryShape::Box(start, {0.5f, 0.5f, 0.5f}),
                                            QueryShape::Capsule(start - Vector3::Up, start + Vector3::Up, 0.5f)})
            {
                ASSERT_TRUE(Physics::Sweep(swept, Vector3::Forward, 100.0f, hit));
                EXPECT_EQ(hit.collider, target);
                EXPECT_NEAR(hit.distance, 18.5f, 0.05f);
                EXPECT_NEAR(hit.normal.z, -1.0f, 0.05f);
                EXPECT_FALSE(Physics::IsTouching(swept));
                QueryShape near = swept;
                near.centre.z = 18.6f;
                EXPECT_TRUE(Physics::IsTouching(near));
                EXPECT_FALSE(Physics::Sweep(near, Vector3::Forward, 5.0f, hit)) << "starts inside";
                near.centre.z = 18.4f;
                EXPECT_FALSE(Physics::IsTouching(near));
            }
        }
}

TEST_F(PhysicsTest, QueriesSeeEveryChangeAtOnce)
{
    LoadScene(SceneWith(R"({"name": "Wall", "position": [0, 0, 5], "components": ["BoxCollider"]})"));
    SceneObject& wall = Find("Wall");
    Collider& collider = Shape("Wall");
    const auto sees = [](LayerMask layers = Layers::All, Triggers triggers = Triggers::Included)
    { return Physics::Raycast({}, Vector3::Forward, 10.0f, layers, triggers); };
    EXPECT_TRUE(sees());
    EXPECT_FALSE(Physics::Raycast({0, 0, 5}, Vector3::Forward, 10.0f)) << "starts inside";
    wall.SetPosition({3, 0, 5});
    EXPECT_FALSE(sees());
    wall.SetLocalScale({8, 1, 1});
    EXPECT_TRUE(sees());
    wall.SetLayer(4);
    EXPECT_FALSE(sees({~(1u << 4)}));
    EXPECT_TRUE(sees({1u << 4}));
    collider.SetTrigger(true);
    EXPECT_TRUE(sees());
    EXPECT_FALSE(sees(Layers::All, Triggers::Ignored));
    collider.SetEnabled(false);
    EXPECT_FALSE(sees());
    collider.SetEnabled(true);
    EXPECT_TRUE(sees());
    wall.SetActive(false);
    EXPECT_FALSE(sees());
    wall.SetActive(true);
    wall.Add<Rigidbody>();
    EXPECT_EQ(collider.Body(), wall.Get<Rigidbody>());
    EXPECT_TRUE(sees());
    wall.Remove(*wall.Get<Rigidbody>());
    EXPECT_EQ(collider.Body(), nullptr);
    EXPECT_TRUE(sees());
    wall.DestroyNow();
    EXPECT_FALSE(sees());

    Collider* few[2];
    for (int i = 0; i < 3; ++i)
        SceneObject::Create("Ball").Add<SphereCollider>();
    EXPECT_EQ(Physics::Overlap(QueryShape::Sphere({}, 1.0f), few), 2);
}

TEST_F(PhysicsTest, AColliderMovedByHandPushesAndIsTold)
{
    LoadScene(SceneWith(std::string(ground) + R"(,
        {"name": "Car", "position": [0, 0.6, -3], "children": [
            {"name": "Bumper", "components": ["BoxCollider", "TestWitness"]}]},
        {"name": "Crate", "position": [0, 0.5, 0], "components": ["BoxCollider", "Rigidbody", "TestWitness"]})"));
    Steps(200);
    PhysicsWitness::hits.clear();
    for (int i = 0; i < 100; ++i)
    {
        Find("Car").SetPosition({0, 0.6f, -3.0f + 0.1f * static_cast<float>(i)});
        Steps(1);
    }
    EXPECT_GT(Find("Crate").Position().z, 7.6f);
    ASSERT_GE(PhysicsWitness::hits.size(), 2u);
    EXPECT_EQ(PhysicsWitness::hits[0].receiver + PhysicsWitness::hits[1].receiver, "BumperCrate");
    EXPECT_NEAR(PhysicsWitness::hits[0].relativeVelocity.Length(), 0.0f, 0.3f);
}

TEST_F(PhysicsTest, TriggersTellWhoEntersStaysAndLeaves)
{
    LoadScene(SceneWith(R"({"name": "Pad", "components": [
            {"class": "BoxCollider", "trigger": true, "size": [2, 2, 2]}, "TestWitness"]},
        {"name": "Ball", "position": [-5, 0, 0], "components": [{"class": "Rigidbody", "gravity": false}],
            "children": [{"name": "Skin", "components": ["SphereCollider"]}]})"));
    Rigidbody& ball = Body("Ball");
    ball.SetVelocity({10, 0, 0});
    Steps(50);
    EXPECT_EQ(PhysicsWitness::triggers,
              (std::vector<std::string>{"Pad: Skin enters", "Pad: Skin stays", "Pad: Skin leaves"}));

    PhysicsWitness::triggers.clear();
    ball.SetVelocity({});
    ball.Object().SetPosition({});
    Steps(3);
    ball.Object().SetActive(false);
    EXPECT_EQ(PhysicsWitness::triggers,
              (std::vector<std::string>{"Pad: Skin enters", "Pad: Skin stays", "Pad: Skin leaves"}));
}

TEST_F(PhysicsTest, NobodyEntersATriggerAfterHeIsGone)
{
    LoadScene(SceneWith(R"(
        {"name": "Pad", "components": [{"class": "BoxCollider", "trigger": true}, "TestWitness"]},
        {"name": "Other", "components": [{"class": "BoxCollider", "trigger": true}, "TestWitness"]},
        {"name": "Ball", "components": ["SphereCollider", {"class": "Rigidbody", "gravity": false}]})"));
    PhysicsWitness::hidesVisitors = true;
    Steps(1);
    EXPECT_FALSE(Find("Ball").IsActive());
    EXPECT_EQ(PhysicsWitness::triggers.back(), "Other: Ball leaves");
}

TEST_F(PhysicsTest, ATriggerNoticesWhatIsCarriedThroughIt)
{
    LoadScene(SceneWith(R"({"name": "Pad", "components": [{"class": "BoxCollider", "trigger": true}, "TestWitness"]},
        {"name": "Rock", "components": ["BoxCollider"]},
        {"name": "Car", "position": [-3, 0, 0], "components": ["BoxCollider"]})"));
    Steps(3);
    EXPECT_TRUE(PhysicsWitness::triggers.empty()) << "nothing has moved";
    for (int i = 0; i < 30; ++i)
    {
        Find("Car").SetPosition({-3.0f + 0.2f * static_cast<float>(i), 0, 0});
        Steps(1);
    }
    EXPECT_EQ(PhysicsWitness::triggers,
              (std::vector<std::string>{"Pad: Car enters", "Pad: Car stays", "Pad: Car leaves"}));
}

TEST_F(PhysicsTest, FastBodiesStopAtThinWalls)
{
    LoadScene(SceneWith(
        R"({"name": "Wall", "position": [0, 0, 20], "components": [{"class": "BoxCollider", "size": [40, 20, 0.1]}]},
        {"name": "Plate", "position": [10, 0, 10], "components": [
            {"class": "BoxCollider", "size": [8, 20, 0.1]}, {"class": "Rigidbody", "kinematic": true}]},
        {"name": "Ball", "components": [{"class": "SphereCollider", "radius": 0.2}, {"class": "Rigidbody", "gravity": false}]},
        {"name": "Car", "position": [5, 0, 0], "components": [
            {"class": "BoxCollider", "centre": [0, 0.5, 0]}, {"class": "BoxCollider", "size": [2, 1, 4]},
            {"class": "Rigidbody", "gravity": false}]},
        {"name": "Pebble", "position": [8, 0, 0], "components": [{"class": "SphereCollider", "radius": 0.2}, {"class": "Rigidbody", "gravity": false}]},
        {"name": "Bullet", "position": [12, 0, 0], "components": [
            {"class": "SphereCollider", "radius": 0.2}, {"class": "Rigidbody", "gravity": false, "detection": "ContinuousDynamic"}]})"));
    for (const char* name : {"Ball", "Car", "Pebble", "Bullet"})
        Body(name).SetVelocity({0, 0, 300});
    Steps(20);
    EXPECT_LT(Find("Ball").Position().z, 20.0f);
    EXPECT_LT(Find("Car").Position().z, 20.0f);
    EXPECT_LT(Find("Pebble").Position().z, 20.0f);
    EXPECT_GT(Find("Pebble").Position().z, 10.0f) << "others are only met by those that look for them";
    EXPECT_LT(Find("Bullet").Position().z, 10.0f);
}

TEST_F(PhysicsTest, ThinLandHoldsWhateverFallsOnIt)
{
    LoadScene(SceneWith(R"({"name": "Hill", "components": [{"class": "MeshCollider",
        "points": [[-300, -60, -300], [-300, -60, 300], [300, 60, 300], [300, 60, -300]], "triangles": [0, 1, 2, 0, 2, 3]}]})"));
    std::vector<SceneObject*> things;
    for (int i = 0; i < 60; ++i)
    {
        const auto turn = static_cast<float>(i);
        SceneObject& thing = *things.emplace_back(&SceneObject::Create("Thing"));
        thing.SetPose({turn * 4.0f - 120.0f, 80.0f, 0.0f}, Quaternion::Euler(turn * 50.0f, turn * 20.0f, 0.0f));
        if (i % 3 == 0)
            thing.Add<SphereCollider>().SetRadius(0.06f);
        else
            thing.Add<BoxCollider>().SetSize(i % 3 == 1 ? Vector3{0.5f, 0.1f, 1.8f} : Vector3{1.7f, 0.6f, 4.0f});
        if (i % 3 == 2)
        {
            auto& roof = thing.Add<BoxCollider>();
            roof.SetCentre({0.0f, 0.6f, 0.0f});
            roof.SetSize({1.5f, 0.5f, 2.0f});
        }
        thing.Add<Rigidbody>().SetVelocity({0.0f, turn * -1.5f, 15.0f});
    }
    Steps(400);
    for (const SceneObject* thing : things)
        EXPECT_GT(thing->Position().y, thing->Position().x * 0.2f - 0.1f) << thing->Position().x;
}

TEST_F(PhysicsTest, WhatIsWedgedInAnEdgeGathersNoSpeed)
{
    LoadScene(SceneWith(std::string(ground) +
                        R"(, {"name": "Van", "position": [48.5, -0.05, 0], "rotation": [0, -60, -3], "components": [
        {"class": "BoxCollider", "centre": [0, 1, -0.8], "size": [1.8, 1, 3.9]},
        {"class": "BoxCollider", "centre": [0, 0.25, 1.5], "size": [1.74, 0.5, 0.36]},
        {"class": "BoxCollider", "centre": [0, 0.25, -1.5], "size": [1.74, 0.5, 0.36]},
        {"class": "Rigidbody", "mass": 2100, "maxDepenetrationVelocity": 0.2}]})"));
    Steps(100);
    EXPECT_LT(Body("Van").Velocity().Length(), 0.1f);
}

TEST_F(PhysicsTest, BodiesLeaveOthersNoFasterThanTheyMay)
{
    LoadScene(SceneWith(std::string(ground) + R"(,
        {"name": "Slow", "position": [0, 0.1, 0], "components": ["BoxCollider", {"class": "Rigidbody", "maxDepenetrationVelocity": 0.2}]},
        {"name": "Fast", "position": [5, 0.1, 0], "components": ["BoxCollider", "Rigidbody"]})"));
    Steps(25);
    EXPECT_NEAR(Find("Slow").Position().y, 0.2f, 0.02f);
    EXPECT_NEAR(Find("Fast").Position().y, 0.5f, 0.02f);
    EXPECT_LT(Body("Fast").Velocity().Length(), 0.1f);
}

TEST_F(PhysicsTest, PeoplePushWhatIsLightAndStopAtWhatIsHeavy)
{
    LoadScene(SceneWith(std::string(ground) + R"(,
        {"name": "Bin", "position": [0, 0.5, 1.5], "components": ["BoxCollider", {"class": "Rigidbody", "mass": 20}]},
        {"name": "Car", "position": [5, 0.5, 1.5], "components": ["BoxCollider", {"class": "Rigidbody", "mass": 200}, "TestWitness"]},
        {"name": "Mover", "position": [0, 1, 0], "components": [
            {"class": "CapsuleCollider", "radius": 0.3, "height": 1.8, "material": {"class": "PhysicsMaterial", "friction": 0}}, {"class": "Rigidbody", "mass": 75, "locks": 80, "yields": true}]},
        {"name": "Stopper", "position": [5, 1, 0], "components": [
            {"class": "CapsuleCollider", "radius": 0.3, "height": 1.8, "material": {"class": "PhysicsMaterial", "friction": 0}}, {"class": "Rigidbody", "mass": 75, "locks": 80, "yields": true}]})"));
    Steps(100);
    PhysicsWitness::hits.clear();
    for (int i = 0; i < 200; ++i)
    {
        for (const char* person : {"Mover", "Stopper"})
            Body(person).SetVelocity({0, Body(person).Velocity().y, 3});
        Steps(1);
    }
    EXPECT_GT(Find("Bin").Position().z, 5.0f);
    EXPECT_NEAR(Find("Car").Position().z, 1.5f, 0.05f);
    EXPECT_NEAR(Find("Stopper").Position().z, 0.7f, 0.05f);
    EXPECT_FALSE(PhysicsWitness::hits.empty()) << "the car is told all the same";
}

TEST_F(PhysicsTest, WhatStandsOnSkidsComesToRest)
{
    LoadScene(SceneWith(
        R"({"name": "Deck", "position": [0, 0.15, 0], "components": [{"class": "BoxCollider", "size": [30, 0.7, 200]}]},
        {"name": "Helicopter", "position": [3, 0.6, -14], "components": [{"class": "Rigidbody", "mass": 1800}, "TestWitness",
            {"class": "BoxCollider", "centre": [0, 1.35, 0.4], "size": [1.6, 1.45, 3.2]},
            {"class": "BoxCollider", "centre": [0, 1.9, -3.4], "size": [0.5, 0.5, 4.6]},
            {"class": "BoxCollider", "centre": [-1.08, 0.1, 0.1], "size": [0.16, 0.2, 3.2]},
            {"class": "BoxCollider", "centre": [1.08, 0.1, 0.1], "size": [0.16, 0.2, 3.2]}]})"));
    Steps(100);
    PhysicsWitness::hits.clear();
    Steps(400);
    EXPECT_TRUE(PhysicsWitness::hits.empty());
    EXPECT_EQ(Body("Helicopter").Velocity(), Vector3::Zero);
}

TEST_F(PhysicsTest, ABlowCountsWholeThroughWhicheverCollidersItGoes)
{
    constexpr auto vehicle =
        R"({{"name": "{}", "position": [0, 0, {}], "components": [{{"class": "Rigidbody", "mass": {}, "gravity": false}}, "TestWitness",
        {{"class": "BoxCollider", "centre": [0, 0.5, 0], "size": [1, 0.4, 2]}}, {{"class": "BoxCollider", "centre": [0, -0.5, 0], "size": [1, 0.4, 2]}}]}})";
    LoadScene(SceneWith(fmt::format(vehicle, "Bike", -3, 200) + ", " + fmt::format(vehicle, "Truck", 0, 5000)));
    Body("Bike").SetVelocity({0, 0, 10});
    Steps(10);
    const float lost = 200.0f * (10.0f - Body("Bike").Velocity().z);
    ASSERT_EQ(PhysicsWitness::hits.size(), 4u);
    for (const Report& hit : PhysicsWitness::hits)
        EXPECT_NEAR(hit.impulse.Length(), lost, lost * 0.02f);
}

TEST_F(PhysicsTest, WhoeverHitsWhatGivesWayGoesStraightOn)
{
    PhysicsWitness::givesWay = true;
    LoadScene(SceneWith(R"({"name": "Post", "position": [0.8, 0, 3], "components": ["BoxCollider", "TestWitness"]},
        {"name": "Sledge", "components": [{"class": "BoxCollider", "size": [2, 1, 4]},
            {"class": "Rigidbody", "mass": 1000, "gravity": false, "angularDamping": 0}]})"));
    Body("Sledge").SetVelocity({0.0f, 0.0f, 10.0f});
    Steps(20);
    EXPECT_EQ(PhysicsWitness::hits.size(), 1u);
    EXPECT_NEAR(Body("Sledge").Velocity().z, 10.0f, 0.001f);
    EXPECT_NEAR(Body("Sledge").AngularVelocity().Length(), 0.0f, 0.001f);
    EXPECT_NEAR(Find("Sledge").Forward().z, 1.0f, 0.001f);
}

TEST_F(PhysicsTest, WhoeverIsPutAwayForAHitHasNoOther)
{
    LoadScene(SceneWith(R"({"name": "Person", "components": [{"class": "BoxCollider", "size": [1, 2, 1]}]},
        {"name": "Car", "position": [0, 0, -3], "components": [{"class": "Rigidbody", "mass": 1000, "gravity": false}, "TestWitness",
        {"class": "BoxCollider", "centre": [0, 0.5, 0], "size": [1, 0.4, 2]}, {"class": "BoxCollider", "centre": [0, -0.5, 0], "size": [1, 0.4, 2]}]})"));
    PhysicsWitness::hidesOthers = true;
    Body("Car").SetVelocity({0, 0, 10});
    Steps(20);
    EXPECT_EQ(PhysicsWitness::hits.size(), 1u);
}

TEST_F(PhysicsTest, ATriggerThatRidesOnABodyNoticesWalls)
{
    LoadScene(SceneWith(R"({"name": "Wall", "position": [0, 0, 5], "components": ["BoxCollider"]},
        {"name": "Car", "components": ["BoxCollider", {"class": "Rigidbody", "gravity": false}], "children": [
            {"name": "Sensor", "position": [0, 0, 2], "components": [{"class": "BoxCollider", "trigger": true}, "TestWitness"]}]})"));
    Steps(2);
    EXPECT_TRUE(PhysicsWitness::triggers.empty());
    Body("Car").SetVelocity({0, 0, 5});
    Steps(25);
    EXPECT_EQ(PhysicsWitness::triggers.front(), "Sensor: Wall enters");
}

TEST_F(PhysicsTest, ATriggerRidesOnWhenItsBodySetsOffAgain)
{
    LoadScene(SceneWith(R"({"name": "Car", "components": ["BoxCollider", {"class": "Rigidbody", "kinematic": true}],
        "children": [{"name": "Zone", "components": [{"class": "SphereCollider", "trigger": true}]}]})"));
    Steps(200);
    for (int i = 1; i <= 100; ++i)
    {
        Body("Car").MoveTo({0, 0, 0.1f * static_cast<float>(i)}, {});
        Steps(1);
    }
    RaycastHit hit;
    ASSERT_TRUE(Physics::Raycast({0, 5, 10}, -Vector3::Up, 10.0f, hit));
    std::array<Collider*, 4> found;
    EXPECT_EQ(Physics::Overlap(QueryShape::Sphere({0, 0, 10}, 0.1f), found), 2);
    EXPECT_EQ(Physics::Overlap(QueryShape::Sphere({}, 0.1f), found), 0);
}

TEST_F(PhysicsTest, BodiesBelowOthersMoveOnTheirOwn)
{
    LoadScene(SceneWith(std::string(ground) + R"(, {"name": "Wreck", "position": [0, 5, 0], "components": [
        "BoxCollider", {"class": "Rigidbody", "gravity": false}], "children": [
            {"name": "Door", "position": [3, 0, 0], "components": ["BoxCollider", "Rigidbody"]},
            {"name": "Frozen", "position": [-3, 0, 0], "components": ["BoxCollider", {"class": "Rigidbody", "kinematic": true}]}]})"));
    Body("Wreck").SetVelocity({0, 0, 1});
    Steps(100);
    EXPECT_NEAR(Find("Wreck").Position().y, 5.0f, 0.01f);
    EXPECT_NEAR(Find("Wreck").Position().z, 2.0f, 0.01f);
    EXPECT_NEAR(Find("Wreck/Door").Position().y, 0.5f, 0.02f);
    EXPECT_NEAR(Find("Wreck/Door").Position().z, 0.0f, 0.02f);
    EXPECT_NEAR(Find("Wreck/Frozen").Position().z, 2.0f, 0.01f);
    RaycastHit hit;
    ASSERT_TRUE(Physics::Raycast({-3, 10, 2.4f}, -Vector3::Up, 20.0f, hit));
    EXPECT_EQ(hit.collider, &Shape("Wreck/Frozen"));

    // Moving the root moves everything.
    Find("Wreck").SetPosition({0, 5, 50});
    EXPECT_TRUE(Physics::Raycast({3, 10, 48}, -Vector3::Up, 9.5f));
}

TEST_F(PhysicsTest, TheCentreOfMassFollowsTheColliders)
{
    LoadScene(SceneWith(R"({"name": "Car", "components": [{"class": "Rigidbody", "gravity": false}], "children": [
        {"name": "A", "position": [0, 0, 1], "components": ["BoxCollider"]},
        {"name": "B", "position": [0, 0, -1], "components": ["BoxCollider"]}]})"));
    Rigidbody& car = Body("Car");
    EXPECT_EQ(car.CentreOfMass(), Vector3::Zero);
    car.SetCentreOfMass({0, -0.5f, 0});
    Steps(1);
    EXPECT_EQ(car.CentreOfMass(), (Vector3{0, -0.5f, 0}));
    Find("Car/B").SetActive(false);
    EXPECT_EQ(car.CentreOfMass(), (Vector3{0, 0, 1}));

    // A body turns about its centre of mass.
    car.SetAngularVelocity({0, 3, 0});
    Steps(40);
    EXPECT_LT(Distance(car.WorldCentreOfMass(), {0, 0, 1}), 0.01f);
    EXPECT_GT(car.Object().Position().Length(), 0.5f);
}

TEST_F(PhysicsTest, AHingeLeavesOneTurnFree)
{
    LoadScene(SceneWith(
        R"({"name": "Base", "position": [0, 5, 0], "components": ["BoxCollider", {"class": "Rigidbody", "kinematic": true}]},
        {"name": "Arm", "position": [1, 5, 0], "components": [{"class": "BoxCollider", "size": [1, 0.2, 0.2]}, "Rigidbody",
            {"class": "HingeJoint", "connectedBody": "Base", "anchor": [-1, 0, 0], "axis": [0, 0, 1],
             "limited": true, "lowLimit": -45, "highLimit": 10}]})"));
    Steps(300);
    SceneObject& arm = Find("Arm");
    EXPECT_NEAR(Distance(arm.Position(), {0, 5, 0}), 1.0f, 0.03f);
    EXPECT_NEAR(arm.Position().z, 0.0f, 0.01f);
    EXPECT_NEAR(DeltaAngle(0.0f, arm.EulerAngles().z), -45.0f, 3.0f);

    arm.Get<HingeJoint>()->SetConnectedBody(nullptr);
    Find("Base").SetPosition({0, 50, 0});
    Steps(20);
    EXPECT_NEAR(Distance(arm.Position(), {0, 5, 0}), 1.0f, 0.03f);
}

TEST_F(PhysicsTest, LayersPassEachOtherAsTheDataSays)
{
    ContentFiles::Define("Physics", R"({"gravity": [0, -5, 0], "layersThatPass": [["Default", "Water"]],
        "layersThatTouchNothing": ["Map"], "layersThatTouch": [["Map", "Water"]]})");
    LoadScene(SceneWith(std::string(ground) + R"(,
        {"name": "Net", "position": [3, -20, 0], "layer": "Map", "components": ["BoxCollider"]},
        {"name": "Hole", "position": [0, 3, 0], "layer": "Map", "components": ["BoxCollider"]},
        {"name": "Stone", "position": [0, 5, 0], "components": ["BoxCollider", "Rigidbody"]},
        {"name": "Spray", "position": [3, 1, 0], "layer": "Water", "components": ["BoxCollider", "Rigidbody"]})"));
    EXPECT_EQ(Physics::Gravity().y, -5.0f);
    Steps(300);
    EXPECT_NEAR(Find("Stone").Position().y, 0.5f, 0.02f);
    EXPECT_NEAR(Find("Spray").Position().y, -19.0f, 0.02f);
}

TEST_F(PhysicsTest, BadNumbersAreToldOnceAndHarmNothing)
{
    LoadScene(SceneWith(std::string(ground) + R"(,
        {"name": "Crate", "position": [0, 0.5, 0], "components": ["BoxCollider", "Rigidbody"]},
        {"name": "Flat", "position": [0, 3, 0], "components": [{"class": "BoxCollider", "size": [1, 0, 1]}, "Rigidbody"]})"));
    Rigidbody& crate = Body("Crate");
    Steps(1);
    for (int i = 0; i < 3; ++i)
    {
        crate.SetVelocity({NAN, 0, 0});
        crate.AddForceAt({0, INFINITY, 0}, {}, ForceMode::Force);
        crate.Object().SetPosition({0, NAN, 0});
        EXPECT_FALSE(Physics::Raycast({NAN, 0, 0}, Vector3::Up, 1.0f));
        Steps(2);
    }
    Shape("Flat").Object().Get<BoxCollider>()->SetSize({NAN, 1, 1});
    Steps(2);
    EXPECT_NEAR(crate.Object().Position().y, 0.5f, 0.02f);
    EXPECT_FALSE(Physics::IsTouching(QueryShape::Sphere(Find("Flat").Position(), 0.1f)));
    Find("Flat").Get<BoxCollider>()->SetSize({1, 1, 1});
    EXPECT_TRUE(Physics::IsTouching(QueryShape::Sphere(Find("Flat").Position(), 0.1f)));
    for (const char* part : {"Crate (Rigidbody) was given a velocity", "Crate (Rigidbody) was given a force", "no",
                             "Crate (Rigidbody) was put", "Flat (BoxCollider) has a size"})
        ExpectError(part);
}

TEST_F(PhysicsTest, StepsLeaveTheHeapAlone)
{
    std::string crates;
    for (int i = 0; i < 20; ++i)
        crates +=
            R"(, {"name": "Crate", "position": [0, )" + std::to_string(1 + i) +
            R"(, 0], "components": ["BoxCollider", {"class": "SphereCollider", "centre": [0.6, 0, 0]}, "Rigidbody"]})";
    LoadScene(SceneWith(
        R"({"name": "Ground", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [100, 1, 100]}]})" +
        crates + R"(, {"name": "Sensor", "components": [
        {"class": "BoxCollider", "trigger": true}, {"class": "Rigidbody", "kinematic": true}]})"));
    const auto run = [&]
    {
        for (int i = 0; i < 100; ++i)
        {
            Find("Sensor").Get<BoxCollider>()->SetSize({1, 1, 1.0f + 0.02f * static_cast<float>(i)});
            Find("Sensor").SetPosition({0.05f * static_cast<float>(i), 0.5f, 0});
            RaycastHit hits[3];
            Collider* colliders[3];
            Physics::RaycastAll({-5, 0.5f, 0}, Vector3::Right, 50.0f, hits);
            Physics::SweepAll(QueryShape::Sphere({-5, 0.5f, 0}, 1.0f), Vector3::Right, 50.0f, hits);
            Physics::Overlap(QueryShape::Box({}, {5, 5, 5}), colliders);
            Steps(1);
        }
    };
    for (int i = 0; i < 3; ++i)
        run();
    const AllocationCount allocations;
    run();
    EXPECT_EQ(allocations.Get(), 0);
}

TEST_F(PhysicsTest, ABodyThatHungStillFallsWhenItGetsGravity)
{
    LoadScene(SceneWith(R"({"name": "Climber", "position": [0, 5, 0], "components": [
        "BoxCollider", {"class": "Rigidbody", "gravity": false}]})"));
    Steps(250); // long enough to fall asleep
    Body("Climber").SetUsesGravity(true);
    Steps(25);
    EXPECT_LT(Find("Climber").Position().y, 4.5f);
}

TEST_F(PhysicsTest, ASleepingBodyStaysWhenTheOneAboveItIsPushed)
{
    LoadScene(SceneWith(std::string(ground) + R"(, {"name": "Wreck", "position": [0, 0.5, 0], "components": [
        "BoxCollider", "Rigidbody"], "children": [{"name": "Door", "position": [5, 0, 0], "components": [
        "BoxCollider", "Rigidbody"]}]})"));
    Steps(250);
    const Vector3 place = Find("Wreck/Door").Position();
    Body("Wreck").SetVelocity({-5, 0, 0});
    Steps(50);
    EXPECT_LT(Find("Wreck").Position().x, -1.0f);
    EXPECT_LT(Distance(Find("Wreck/Door").Position(), place), 0.01f);
    EXPECT_TRUE(Physics::Raycast(place + Vector3::Up * 2.0f, -Vector3::Up, 1.7f));
}

TEST_F(PhysicsTest, ABodyMayGoInItsOwnContact)
{
    LoadScene(SceneWith(std::string(ground) + R"(, {"name": "Crate", "position": [0, 1, 0], "components": [
        "BoxCollider", "Rigidbody", "TestWitness"]})"));
    PhysicsWitness::removesBody = true;
    Steps(100);
    EXPECT_EQ(Find("Crate").Get<Rigidbody>(), nullptr);
    EXPECT_TRUE(Physics::Raycast({0, 3, 0}, -Vector3::Up, 2.6f));
}

namespace
{
// A tower of crates that a ball topples, with joints and a trigger: where all of it lies in the end.
std::vector<float> PlaceOfRubble()
{
    World world;
    SceneObject& floor = SceneObject::Create("Ground");
    floor.Add<BoxCollider>().SetSize({50, 1, 50});
    std::vector<SceneObject*> things;
    for (int i = 0; i < 30; ++i)
    {
        SceneObject& crate = *things.emplace_back(&SceneObject::Create("Crate"));
        crate.SetPosition(
            {0.1f * static_cast<float>(i % 3), 1.0f + static_cast<float>(i / 3), 0.9f * static_cast<float>(i % 3)});
        crate.Add<BoxCollider>();
        crate.Add<Rigidbody>();
        if (i % 10 == 9)
            crate.Add<HingeJoint>().SetConnectedBody(things[i - 1]->Get<Rigidbody>());
    }
    SceneObject& ball = *things.emplace_back(&SceneObject::Create("Ball"));
    ball.SetPosition({-5, 3, 0.5f});
    ball.Add<SphereCollider>();
    ball.Add<Rigidbody>().SetMass(5);
    ball.Get<Rigidbody>()->SetVelocity({15, 2, 0});
    world.Run(6.0f);

    std::vector<float> result;
    for (const SceneObject* thing : things)
    {
        const Vector3 position = thing->Position();
        const Quaternion& rotation = thing->Rotation();
        result.insert(result.end(),
                      {position.x, position.y, position.z, rotation.x, rotation.y, rotation.z, rotation.w});
    }
    return result;
}
}

TEST(PhysicsRunTest, EqualRunsAreEqualToTheLastBit)
{
    const std::vector<float> first = PlaceOfRubble();
    const std::vector<float> second = PlaceOfRubble();
    EXPECT_EQ(std::memcmp(first.data(), second.data(), first.size() * sizeof(float)), 0);
    EXPECT_GT(*std::max_element(first.begin(), first.end()), 4.0f) << "nothing has toppled";
}
