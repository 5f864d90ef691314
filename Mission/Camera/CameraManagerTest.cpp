#include "Bindero/Core/SceneContext.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/Material.h"
#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Testing/AllocationCount.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"
#include "Mission/Camera/Behaviour/ThirdPersonCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/CameraBounds.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/Camera/IAimAssistManager.h"
#include "Mission/Camera/ICameraBehaviour.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/Testing/CameraServices.h"

namespace
{
class Passer final : public Component, public IWithID
{
public:
    int ID() const override { return 7; }
};
const ComponentClass<Passer> passerClass{"TestPasser"};

// The way of a finger in each frame.
float swipe = 0.0f;

class CameraFinger final : public Component
{
public:
    void Frame() override
    {
        if (swipe != 0.0f)
            SceneContext::Instance().GetBean<IInputManager>().RaiseInputEvent(InputType::Horizontal, swipe);
    }
};
const ComponentClass<CameraFinger> fingerClass{"TestFinger"};

// Sees the camera where the picture does.
class CameraOnlooker final : public Component
{
public:
    void LateFrame() override { eye = SceneContext::Instance().GetBean<ICameraManager>().GetGameCameraPosition(); }
    Vector3 eye;
};
const ComponentClass<CameraOnlooker> onlookerClass{"TestCameraOnlooker"};

// Knows the one with the ID 7.
class OnePasser final : public Component, public IPedestrianManager
{
public:
    bool IsContainsParentId(int id) const override { return id == 7; }
    bool IsContainsChildId(int) const override { return false; }
    LayerMask GroundLayerMask() const override { return {}; }
    LayerMask ObstacleLayerMask() const override { return {}; }
    int SpawnGuardNPCOnPoint(std::string_view, const Vector3&, const Quaternion&) override { return -1; }
    std::shared_ptr<NPCStatus> RemovePedestrianControl(int, SceneObject*&) override { return nullptr; }
    void AddPedestrianControl(std::shared_ptr<NPCStatus>, SceneObject&, float) override {}
    void GetPresenters(std::map<int, IBaseNPCPresenter*>&) const override {}
    void FillNPCTargetsList(std::vector<NPCTarget>&) const override {}
    SceneObject* GetTargetTransform(int) const override { return nullptr; }
    void JumpAside(int) override {}
    bool IsQuestActor(int) const override { return false; }
};
const ComponentClass<OnePasser> onePasserClass{"TestOnePasser", Singleton};

// The game camera on a wide plain behind somebody who looks north.
class CameraManagerTest : public WorldTest
{
protected:
    CameraManagerTest()
    {
        LoadScene(R"({"objects": [
            {"name": "Context", "components": [{"class": "SceneContext",
                "singletonBeanPresetObjects": ["Services", "GameCamera"]}]},
            {"name": "Services", "components": ["TestOnePasser", )" +
                  std::string(QuietServices) + R"(]},
            {"name": "Player", "layer": "Player", "components": ["TestFinger", {"class": "BoxCollider", "size": [0.5, 3.6, 0.5]}]},
            {"name": "Bounds", "components": [{"class": "CameraBoundsHelper",
                "sectorContainers": [{"sector": 0, "elements": ["./Tower"]}]}], "children": [
                {"name": "Tower", "position": [50, 0, 0], "components": [{"class": "CameraBounds", "size": [10, 40, 10]}]}]},
            {"name": "GameCamera", "template": "/Camera/GameCamera"}]})");
        player = Scenes::Active().Find("Player");
        manager = &Bean<ICameraManager>();
        manager->SetFollowTarget(player, false);
        manager->ResetCameraToDefaultPosition();
        world.Run(0.1f);
    }

    template <class T>
    T& Bean()
    {
        return SceneContext::Instance().GetBean<T>();
    }
    void Turn(float x, float y)
    {
        Bean<QuietInput>().RaiseInputEvent(InputType::Horizontal, x);
        Bean<QuietInput>().RaiseInputEvent(InputType::Vertical, y);
    }

    // The stick that moves the player; 0 degrees is straight ahead.
    void HoldStick(float degrees, float push = 1.0f)
    {
        const Vector3 way = Quaternion::Euler(0, degrees, 0) * Vector3::Forward * push;
        Bean<QuietInput>().RaiseInputEvent(InputType::HorizontalMove, way.x);
        Bean<QuietInput>().RaiseInputEvent(InputType::VerticalMove, way.z);
    }

    SceneObject& Put(const std::string& name, const Vector3& position, const Vector3& size)
    {
        SceneObject& object = SceneObject::Create(name);
        object.SetPosition(position);
        object.Add<BoxCollider>().SetSize(size);
        return object;
    }

    Vector3 Eye() const { return manager->GetGameCameraPosition(); }
    float Pitch() const { return DeltaAngle(0.0f, manager->GetGameCameraRotation().EulerAngles().x); }
    float Yaw() const { return DeltaAngle(0.0f, manager->GetGameCameraRotation().EulerAngles().y); }

    SceneObject* player;
    ICameraManager* manager;
};
}

TEST_F(CameraManagerTest, StandsBehindThePlayerAndTurnsWithTheInput)
{
    EXPECT_LT(Eye().z, -2.0f);
    EXPECT_NEAR(Yaw(), 0.0f, 0.1f);
    Turn(-0.01f, 0.0f);
    world.RunFrame(0.02f);
    EXPECT_GT(Yaw(), 1.0f); // in the same frame

    Turn(0.0f, 1.0f);
    world.Run(1.0f);
    EXPECT_NEAR(Pitch(), 65.0f, 0.1f);
    Turn(0.0f, -1.0f);
    world.Run(1.0f);
    EXPECT_NEAR(Pitch(), -45.0f, 0.1f);
}

TEST_F(CameraManagerTest, ASwipeTurnsEquallyFarAtAnyFrameRate)
{
    std::vector<float> turns;
    for (const int frames : {30, 60})
    {
        const float before = Yaw();
        for (int i = 0; i < frames; ++i)
        {
            swipe = -0.2f / static_cast<float>(frames);
            world.RunFrame(1.0f / static_cast<float>(frames));
        }
        turns.push_back(Yaw() - before);
        swipe = 0.0f;
    }
    EXPECT_GT(turns[0], 20.0f);
    EXPECT_NEAR(turns[0], turns[1], 1.0f);
}

// The bus tells a way only when it differs from the one before.
TEST_F(CameraManagerTest, ASwipeTurnsEquallyFarInUnevenFrames)
{
    const std::vector<float> even(8, 0.05f), uneven{0.008f, 0.07f, 0.011f, 0.5f, 0.009f, 0.03f, 0.008f, 0.012f};
    for (const std::string_view mode :
         {CameraBehaviourNames::ThirdPersonCameraName, CameraBehaviourNames::ThirdPersonCarCameraName})
    {
        manager->SetMode(mode, false);
        world.Run(1.5f);
        for (const auto& [frames, scale] : {std::pair(even, 1.0f), {uneven, 1.0f}, {uneven, 0.5f}})
        {
            const float before = Yaw();
            Time::SetScale(scale);
            Turn(-0.02f, 0.0f);
            for (const float length : frames)
                world.RunFrame(length);
            Turn(0.0f, 0.0f);
            world.Run(0.1f);
            Time::SetScale(1.0f);
            EXPECT_NEAR(DeltaAngle(before, Yaw()), 8 * 0.02f * 260.0f / 60.0f * RadiansToDegrees, 1.0f) << mode;
        }
    }
}

TEST_F(CameraManagerTest, ASlowFingerTurnsTheViewAtTheLowestSensitivityToo)
{
    manager->SetCameraSensitivity(0.05f);
    for (const std::string_view mode :
         {CameraBehaviourNames::ThirdPersonCameraName, CameraBehaviourNames::ThirdPersonCarCameraName,
          CameraBehaviourNames::FreeFallCameraName, CameraBehaviourNames::ScateboardCameraName})
    {
        manager->SetMode(mode, false);
        world.Run(1.5f);
        const float before = Yaw();
        const float pixel = 1.0f / 2400.0f;
        Turn(-pixel, 0.0f);
        for (int i = 0; i < 100; ++i)
            world.RunFrame(0.02f);
        Turn(0.0f, 0.0f);
        world.Run(0.1f);
        const float after = Yaw();
        EXPECT_NEAR(after - before, 100 * pixel * 0.05f * 260.0f / 60.0f * RadiansToDegrees, 0.02f) << mode;
        world.Run(3.0f);
        EXPECT_NEAR(Yaw(), after, 0.001f) << mode;
    }
}

TEST_F(CameraManagerTest, ComesBackBehindWhoWalksOn)
{
    player->SetRotation(Quaternion::Euler(0, 90, 0));
    const auto walk = [&](float seconds)
    {
        for (float time = 0.0f; time < seconds; time += 0.02f)
        {
            player->SetPosition(player->Position() + player->Forward() * 0.08f);
            world.RunFrame(0.02f);
        }
    };
    walk(2.5f);
    EXPECT_NEAR(Yaw(), 0.0f, 0.1f);
    walk(10.0f);
    EXPECT_NEAR(Yaw(), 90.0f, 10.0f);
    EXPECT_NEAR(manager->GetGameCameraRotation().Right().y, 0.0f, 0.001f);
}

TEST_F(CameraManagerTest, DoesNotLeadWhoComesTowardsItInACircle)
{
    for (const std::string_view mode :
         {CameraBehaviourNames::ThirdPersonCameraName, CameraBehaviourNames::SwimmingCameraName,
          CameraBehaviourNames::ScateboardCameraName})
        for (const float degrees : {135.0f, 160.0f, 180.0f, -160.0f, -135.0f})
        {
            manager->SetMode(mode, false);
            world.Run(1.5f);
            const Vector3 start = player->Position();
            HoldStick(degrees);
            for (int i = 0; i < 600; ++i)
            {
                player->SetRotation(Quaternion::Euler(0, Yaw() + degrees, 0));
                player->SetPosition(player->Position() + player->Forward() * 0.08f);
                world.RunFrame(0.02f);
            }
            EXPECT_GT(Distance(player->Position(), start), 0.95f * 600 * 0.08f) << mode << " " << degrees;

            HoldStick(0.0f, 0.0f); // he rolls on, or is pulled about in a fight
            for (int i = 0; i < 600; ++i)
            {
                player->SetPosition(player->Position() + player->Forward() * 0.02f);
                world.RunFrame(0.02f);
            }
            EXPECT_NEAR(DeltaAngle(Yaw(), player->EulerAngles().y), 0.0f, 10.0f) << mode << " " << degrees;
        }
}

TEST_F(CameraManagerTest, ComesBehindWhoStopsAfterHeCameTowardsIt)
{
    player->SetRotation(Quaternion::Euler(0, 170, 0));
    HoldStick(170.0f);
    for (int i = 0; i < 300; ++i)
    {
        player->SetPosition(player->Position() + player->Forward() * 0.08f);
        world.RunFrame(0.02f);
    }
    EXPECT_NEAR(Yaw(), 0.0f, 1.0f);
    HoldStick(0.0f, 0.0f);
    world.Run(12.0f);
    EXPECT_NEAR(Yaw(), 170.0f, 10.0f);
}

TEST_F(CameraManagerTest, ComesBackAlthoughARestingFingerTrembles)
{
    player->SetRotation(Quaternion::Euler(0, 90, 0));
    for (int i = 0; i < 600; ++i)
    {
        Turn((i % 2 ? 0.2f : -0.2f) / 2400.0f, 0.0f); // a fifth of a pixel
        player->SetPosition(player->Position() + player->Forward() * 0.08f);
        world.RunFrame(0.02f);
    }
    EXPECT_NEAR(Yaw(), 90.0f, 10.0f);
}

TEST_F(CameraManagerTest, ComesBehindAClimberWhoWasSeenFromTheFront)
{
    manager->SetMode(CameraBehaviourNames::WallClimbingCameraName, false);
    player->SetRotation(Quaternion::Euler(0, 180, 0));
    for (int i = 0; i < 600; ++i)
    {
        player->SetPosition(player->Position() + Vector3::Up * 0.05f);
        world.RunFrame(0.02f);
    }
    EXPECT_NEAR(std::abs(Yaw()), 180.0f, 10.0f);
}

// Who has flown straight down would otherwise have no way ahead.
TEST_F(CameraManagerTest, ModesWithLimitsBeginWithAViewAhead)
{
    for (const std::string_view mode :
         {CameraBehaviourNames::SwimmingCameraName, CameraBehaviourNames::ThirdPersonCameraName})
        for (const char* config : {"Default", "Aim"})
            for (const float way : {-1.0f, 1.0f})
            {
                SCOPED_TRACE(fmt::format("{} {} {}", mode, config, way));
                manager->SetMode(CameraBehaviourNames::FreeFallCameraName, "Fly", false);
                manager->ResetCameraToDefaultPosition();
                world.Run(0.1f);
                Turn(0.0f, way);
                world.RunFrame(0.02f);
                Turn(0.0f, 0.0f);
                world.RunFrame(0.02f);
                ASSERT_GT(std::abs(Pitch()), 80.0f);
                const float before = Pitch();
                manager->SetMode(mode, config, false);
                world.RunFrame(0.02f);
                EXPECT_NEAR(Pitch(), before, 5.0f) << "the view jumps";
                world.Run(0.14f);
                EXPECT_LT(std::abs(Pitch()), 70.0f);
                world.Run(0.5f);
                const float there = Pitch();
                Turn(0.001f, 0.0f);
                world.RunFrame(0.02f);
                Turn(0.0f, 0.0f);
                EXPECT_NEAR(Pitch(), there, 0.1f) << "it isn't all the way back";
            }
}

TEST_F(CameraManagerTest, ShowsNoWallFromInside)
{
    Put("Wall", {0, 0, -1.5f}, {20, 20, 0.2f});
    Put("OtherWall", {1.0f, 0, 0}, {0.2f, 20, 20});
    const Camera& eye = *manager->GetGameCameraTransform().Get<Camera>();
    for (const int width : {1280, 900, 1600, 1280})
    {
        Screen::SetSize(width, 720);
        manager->SetMode(CameraBehaviourNames::ThirdPersonCarCameraName, false);
        manager->ResetMode(); // measures the picture anew
        Turn(width < 1000 ? 0.005f : -0.005f, 0.0f);
        for (int i = 0; i < 300; ++i)
        {
            world.RunFrame(0.02f);
            const Vector3 start = eye.ViewportToWorld({0.5f, 0.5f, eye.NearDistance()});
            EXPECT_GT(start.z, -1.4f) << width << " " << Yaw();
            EXPECT_LT(start.x, 0.9f) << width << " " << Yaw();
        }
    }
}

TEST_F(CameraManagerTest, SeesWhoDiesWhileHeLooksUpOrDown)
{
    Put("Ground", {0, -0.5f, 0}, {200, 1, 200});
    Put("Wall", {0, 0, -5.3f}, {20, 20, 10});
    for (const float turn : {-0.02f, 0.02f})
    {
        manager->SetConfig(ThirPersonConfigType::Default);
        for (int i = 0; i < 100; ++i)
        {
            Turn(0.0f, turn);
            world.RunFrame(0.02f);
        }
        manager->SetConfig(ThirPersonConfigType::Dead);
        world.Run(1.0f);
        EXPECT_NEAR(manager->WorldToViewportPoint(player->Position()).y, 0.5f, 0.45f) << turn;
    }
}

TEST_F(CameraManagerTest, StaysAboveTheStreetWhenWhoFellLiesUnderARamp)
{
    Put("Ground", {0, -0.5f, 0}, {200, 1, 200});
    Put("Ramp", {0, 0.44f, -1.1f}, {4, 0.12f, 3.4f}).SetRotation(Quaternion::Euler(-15, 0, 0));
    manager->SetConfig(ThirPersonConfigType::Ragdoll);
    world.Run(1.0f);
    EXPECT_GT(Eye().y, 0.3f);
}

TEST_F(CameraManagerTest, SeesThePlayerWhoHasAWallBehind)
{
    Put("Wall", {0, 0, -0.8f}, {20, 20, 1.0f});
    const Camera& eye = *manager->GetGameCameraTransform().Get<Camera>();
    Turn(0.002f, 0.0f); // past the narrowest angle, which leaves 0.88
    world.RunFrame(0.02f);
    for (int i = 0; i < 400; ++i)
    {
        i < 300 ? Turn(0.01f, 0.0f) : Turn(0.0f, 0.02f);
        world.RunFrame(0.02f);
        const Vector3 head = eye.WorldToViewport(player->Position() + Vector3::Up * 1.6f);
        EXPECT_GT(head.y, 0.0f) << i;
        EXPECT_NEAR(head.x, 0.5f, 0.4f) << i;
        EXPECT_GT(head.z, 0.9f) << i; // else it fills the picture
        EXPECT_GT(head.z, eye.NearDistance()) << i;
    }
    EXPECT_GT(Eye().y, player->Position().y + 2.0f);
}

TEST_F(CameraManagerTest, FollowsWhoSlidesSlowlyAlongAWall)
{
    Put("Wall", {0, 0, -0.8f}, {20, 20, 1.0f});
    for (int i = 0; i < 600; ++i)
    {
        player->SetPosition(player->Position() + Vector3::Right * 0.003f);
        world.RunFrame(1.0f / 60.0f);
    }
    EXPECT_NEAR(manager->WorldToViewportPoint(player->Position() + Vector3::Up * 1.6f).x, 0.5f, 0.4f);
}

// What it sees from within a wall must lie before the house; beside that one would look through the house.
TEST_F(CameraManagerTest, SeesNothingThroughAHouse)
{
    constexpr float front = -0.45f;
    Put("House", {0, 0, front - 10.0f}, {40, 20, 20});
    const Camera& eye = *manager->GetGameCameraTransform().Get<Camera>();
    for (const int width : {1280, 1600})
    {
        Screen::SetSize(width, 720);
        Turn(0.01f, 0.0f);
        for (int i = 0; i < 300; ++i)
        {
            world.RunFrame(0.02f);
            for (const float x : {0.05f, 0.95f})
            {
                const Ray ray = eye.ViewportRay({x, 0.5f, eye.NearDistance()});
                EXPECT_TRUE(ray.origin.z > front || ray.direction.z > 0.0f) << width << " " << Yaw() << " " << x;
            }
        }
    }
}

// Trunks don't stop the camera, so they must not stay faded either.
TEST_F(CameraManagerTest, SeesThePlayerThroughATrunk)
{
    const Vector3 eye = Eye();
    SceneObject& trunk = Put("Trunk", {0, 0, -1.5f}, {0.5f, 8, 0.5f});
    trunk.SetLayer(Layers::Find("Default-IgnoreCameraCollision"));
    Renderer& bark = trunk.Add<MeshRenderer>();
    bark.SetSharedMaterials({nullptr, &Assets::Get<Material>("Materials/OutlineFill")});
    world.Run(0.5f);
    EXPECT_NEAR(Distance(Eye(), eye), 0.0f, 0.01f);
    EXPECT_NEAR(bark.Values().GetColour(ShaderValues::IdOf("_Color")).a, 0.25f, 0.01f);

    bark.SetSharedMaterials({bark.SharedMaterial()}); // its outline ends
    trunk.SetPosition({9, 0, 0});
    world.Run(0.5f);
    EXPECT_EQ(bark.Values().GetColour(ShaderValues::IdOf("_Color")).a, 1.0f);
    EXPECT_EQ(bark.SharedMaterials(), std::vector<Material*>{nullptr});
}

TEST_F(CameraManagerTest, SeesWhoLiesBehindAHedge)
{
    SceneObject& hedge = Put("Hedge", {0, 0.45f, -0.8f}, {3, 0.9f, 0.6f});
    hedge.SetLayer(Layers::Find("Default-IgnoreCameraCollision"));
    const Renderer& leaves = hedge.Add<MeshRenderer>();
    for (const auto& [config, isFaded] : {std::pair(ThirPersonConfigType::Default, false),
                                          {ThirPersonConfigType::Ragdoll, true},
                                          {ThirPersonConfigType::Default, false}})
    {
        manager->SetConfig(config);
        world.Run(1.5f);
        EXPECT_EQ(leaves.SharedMaterial() != nullptr, isFaded) << config;
    }
}

// Not even one who was in the way a moment ago, although the game stands still.
TEST_F(CameraManagerTest, SeesThroughNobodyWhoSpeaks)
{
    SceneObject& speaker = Put("Speaker", {0, 0, -1.5f}, {0.5f, 8, 0.5f});
    speaker.SetLayer(Layers::Find("NPC"));
    const Renderer& skin = speaker.Add<MeshRenderer>();
    const auto alpha = [&] { return skin.Values().GetColour(ShaderValues::IdOf("_Color")).a; };
    world.Run(0.5f);
    ASSERT_LT(alpha(), 1.0f);

    manager->SetMode(CameraBehaviourNames::DialogCameraName, false);
    manager->SetFollowTarget(&speaker, false);
    for (const float timeScale : {0.0f, 1.0f})
    {
        Time::SetScale(timeScale);
        world.Run(0.5f);
        EXPECT_EQ(alpha(), 1.0f) << timeScale;
    }
}

TEST_F(CameraManagerTest, KnownModesReplaceEachOther)
{
    ICameraBehaviour* onFoot = manager->GetCurrentMode();
    EXPECT_EQ(onFoot->GetName(), CameraBehaviourNames::ThirdPersonCameraName);
    manager->SetMode("", "Aim", true);
    EXPECT_EQ(manager->GetCurrentMode(), onFoot);
    EXPECT_EQ(onFoot->GetCurrentConfig(), "Aim");

    manager->SetMode("NoSuchBehaviour", false);
    ExpectError("There is no camera behaviour named NoSuchBehaviour");
    EXPECT_EQ(manager->GetCurrentMode(), onFoot);

    manager->SetMode(CameraBehaviourNames::CarInWaterCameraName, false);
    EXPECT_EQ(manager->GetCurrentMode()->GetName(), "CarInWaterCameraName");
    manager->ResetMode();
    EXPECT_EQ(manager->GetCurrentMode(), onFoot);
}

TEST_F(CameraManagerTest, BlendsForASecond)
{
    const Vector3 before = Eye();
    manager->SetMode(CameraBehaviourNames::HardFollowName, true);
    world.RunFrame(0.02f);
    EXPECT_LT(Distance(Eye(), before), 0.5f);
    world.Run(1.1f);
    EXPECT_EQ(Eye(), player->Position());

    // A cut ends it where it couldn't go on.
    manager->ResetMode();
    world.Run(0.1f);
    manager->SetMode(CameraBehaviourNames::FreeFallCameraName, true);
    Time::SetScale(0.0f);
    manager->SetMode(CameraBehaviourNames::HardFollowName, false);
    world.RunFrame(0.02f);
    EXPECT_EQ(Eye(), player->Position());
    Time::SetScale(1.0f);
}

TEST_F(CameraManagerTest, EveryModeStaysNearAndLevelHeaded)
{
    Put("Ground", {0, -1, 0}, {200, 1, 200});
    for (const std::string_view mode :
         {CameraBehaviourNames::SwimmingCameraName, CameraBehaviourNames::BasicCameraName,
          CameraBehaviourNames::OrbitCameraName, CameraBehaviourNames::ControllableOrbitCameraName,
          CameraBehaviourNames::HardControllThirdPersonCameraBehaviourName,
          CameraBehaviourNames::ThirdPersonCarCameraName, CameraBehaviourNames::ThirdPersonVehicleWithGunCameraName,
          CameraBehaviourNames::DialogCameraName})
    {
        manager->SetMode(mode, false);
        manager->SetFollowTargetBounds({0, 0.7f, 0}, {1.8f, 1.4f, 4.4f});
        world.Run(4.0f);
        const Vector3 onScreen = manager->WorldToViewportPoint(player->Position() + Vector3::Up);
        EXPECT_GT(onScreen.z, 1.0f) << mode;
        EXPECT_LT(onScreen.z, 14.0f) << mode;
        EXPECT_NEAR(onScreen.x, 0.5f, 0.25f) << mode;
        EXPECT_NEAR(onScreen.y, 0.5f, 0.35f) << mode;
        EXPECT_NEAR(manager->GetGameCameraRotation().Right().y, 0.0f, 0.01f) << mode;
    }
}

TEST_F(CameraManagerTest, GlidesBehindVehicles)
{
    manager->SetMode(CameraBehaviourNames::ThirdPersonCarCameraName, false);
    auto& body = player->Add<Rigidbody>();
    body.SetUsesGravity(false);
    body.SetVelocity({0, 0, 20});
    const auto& onlooker = player->Add<CameraOnlooker>();
    world.Run(4.0f);
    for (int i = 0; i < 12; ++i)
    {
        const float before = onlooker.eye.z;
        world.RunFrame(1.0f / 60.0f);
        EXPECT_NEAR(onlooker.eye.z - before, 20.0f / 60.0f, 0.02f);
    }
}

TEST_F(CameraManagerTest, FollowsAVehicleRoundBendsButNotWhereItIsPushed)
{
    manager->SetMode(CameraBehaviourNames::ThirdPersonCarCameraName, false);
    world.Run(1.5f);
    for (int i = 0; i < 180; ++i)
    {
        player->SetPose(player->Position() + player->Forward() * 0.3f, Quaternion::Euler(0, static_cast<float>(i), 0));
        world.RunFrame(0.02f);
        ASSERT_LT(std::abs(DeltaAngle(Yaw(), static_cast<float>(i))), 25.0f) << i;
    }
    world.Run(1.0f);
    for (const Vector3& push : {player->Right() * 0.1f, player->Forward() * -0.1f, Vector3::Up * 0.3f})
        for (int i = 0; i < 30; ++i)
        {
            player->SetPosition(player->Position() + push);
            world.RunFrame(0.02f);
            ASSERT_NEAR(std::abs(Yaw()), 179.0f, 3.0f);
            ASSERT_LT(std::abs(Pitch()), 30.0f);
        }
    for (int i = 0; i <= 360; i += 12) // a blast throws it head over heels
    {
        player->SetPose(player->Position() + Vector3::Up * 0.1f, Quaternion::Euler(static_cast<float>(-i), 179, 0));
        world.RunFrame(0.02f);
        ASSERT_NEAR(std::abs(Yaw()), 179.0f, 3.0f) << i;
        ASSERT_LT(std::abs(Pitch()), 40.0f) << i;
    }
    for (int i = 0; i < 25; ++i) // another one turns it round on its wheels
    {
        const float before = Yaw();
        player->SetRotation(Quaternion::Euler(0, 179.0f + std::min(15.0f * static_cast<float>(i), 150.0f), 0));
        world.RunFrame(0.02f);
        ASSERT_LT(std::abs(DeltaAngle(before, Yaw())), 4.0f) << i;
    }
}

TEST_F(CameraManagerTest, KeepsAVehicleInThePictureInBends)
{
    for (const auto& [width, height] : {std::pair(1280, 720), {720, 1280}})
    {
        Screen::SetSize(width, height);
        manager->SetMode(CameraBehaviourNames::ThirdPersonCarCameraName, false);
        world.Run(1.5f);
        for (int i = 0; i < 200; ++i)
        {
            player->SetPose(player->Position() + player->Forward() * 0.1f,
                            player->Rotation() * Quaternion::Euler(0, 1.5f, 0));
            world.RunFrame(0.02f);
            ASSERT_NEAR(manager->WorldToViewportPoint(player->Position()).x, 0.5f, 0.35f) << width << " " << i;
        }
        manager->ResetMode();
    }
}

TEST_F(CameraManagerTest, SwingsBehindAVehicleQuickly)
{
    player->SetRotation(Quaternion::Euler(0, 90, 0));
    manager->SetMode(CameraBehaviourNames::ThirdPersonCarCameraName, false);
    world.Run(0.32f);
    EXPECT_NEAR(Yaw(), 81.0f, 5.0f);

    // A reset after a jump to another place shows it at once.
    world.Run(2.0f);
    const Vector3 fromPlayer = Eye() - player->Position();
    player->SetPosition({300, 0, 0});
    manager->ResetCameraToDefaultPosition();
    world.RunFrame(1.0f / 60.0f);
    EXPECT_LT(Distance(Eye() - player->Position(), fromPlayer), 1.0f);
}

TEST_F(CameraManagerTest, IsLevelOnceAParachutistHasLanded)
{
    const auto lean = [this] { return std::abs(manager->GetGameCameraRotation().Right().y); };
    const auto move = [this](float seconds)
    {
        for (float time = 0.0f; time < seconds; time += 0.02f)
        {
            player->SetPosition(player->Position() + Vector3::Forward * 0.1f);
            world.RunFrame(0.02f);
        }
    };
    for (const char* config : {"Default", "Aim"})
    {
        manager->SetMode(CameraBehaviourNames::ParachuteCameraName, false);
        player->SetRotation(Quaternion::Euler(0.0f, 0.0f, 30.0f));
        move(6.0f);
        EXPECT_GT(lean(), 0.1f);
        player->SetRotation({});
        manager->SetMode(CameraBehaviourNames::ThirdPersonCameraName, config, false);
        world.Run(0.5f);
        EXPECT_LT(lean(), 0.01f) << config;
        move(4.0f); // after which the view turns by itself, where it may
    }
}

TEST_F(CameraManagerTest, ShowsAFlyerFromBehindAfterAJourney)
{
    manager->SetMode(CameraBehaviourNames::FreeFallCameraName, "Fly", true);
    Bean<IAimAssistManager>().TurnTo({-30, 0, 0});
    world.Run(0.1f);
    player->SetPose({300, 0, 0}, Quaternion::Euler(0, 90, 0));
    manager->ResetCameraToDefaultPosition();
    world.Run(0.1f);
    EXPECT_NEAR(Yaw(), 90.0f, 1.0f);
}

TEST_F(CameraManagerTest, ClosedVolumesLiftIt)
{
    Bean<QuietSceneLoading>().TellLocation(Scenes::Active());
    player->SetPosition({50, 0, 0});
    world.Run(0.1f);
    EXPECT_NEAR(Eye().y, 20.0f, 0.01f);
}

TEST_F(CameraManagerTest, FindsWhatTheCrosshairIsOn)
{
    manager->SetCrosshairPosition({1.4f, -0.2f});
    const Vector3 corner = manager->WorldToViewportPoint(manager->GetShootRay().At(5.0f));
    EXPECT_NEAR(corner.x, 1.0f, 0.001f);
    EXPECT_NEAR(corner.y, 0.0f, 0.001f);
    manager->SetCrosshairPosition({0.5f, 0.5f});

    SceneObject& passer = Put("Passer", manager->GetShootRay().At(20.0f), {1, 1, 1});
    passer.Add<Passer>();
    world.Run(0.1f);
    EXPECT_EQ(manager->GetCameraFocus(-5.0f).hittedId, 7);
    EXPECT_EQ(manager->GetCameraFocus(10.0f).hittedId, -1);
    passer.DestroyNow();
    EXPECT_FALSE(manager->GetCameraFocus(0.0f).objectCollider);
}

TEST_F(CameraManagerTest, LeavesThoseAloneWhoRunPast)
{
    const Vector3 right = manager->GetGameCameraRotation().Right();
    SceneObject& runner = Put("Runner", manager->GetShootRay().At(9.0f) - right * 2.0f, {0.6f, 4, 0.6f});
    runner.Add<Passer>();
    const float yaw = Yaw();
    for (int i = 0; i < 60; ++i)
    {
        runner.SetPosition(runner.Position() + right * 0.1f);
        world.RunFrame(0.02f);
    }
    EXPECT_NEAR(Yaw(), yaw, 1.0f);
}

TEST_F(CameraManagerTest, HelpsToAimAtPeople)
{
    // A tap turns the view to them within half a second.
    SceneObject& passer = Put("Passer", {4, 1.5f, 15}, {0.6f, 4, 0.6f});
    passer.Add<Passer>();
    Bean<IAimAssistManager>().ClickedOnScreen(manager->WorldToScreenPoint({4, 1.5f, 14.7f}));
    world.Run(0.6f);
    EXPECT_NEAR(manager->WorldToViewportPoint(passer.Position()).x, 0.5f, 0.02f);

    // Nobody takes the view along while the player only looks.
    const float idleYaw = Yaw();
    for (int i = 0; i < 15; ++i)
    {
        passer.SetPosition(passer.Position() + Vector3{i < 8 ? 0.03f : -0.03f, 0, 0});
        world.RunFrame(0.02f);
    }
    EXPECT_NEAR(Yaw(), idleYaw, 0.01f);

    // While he aims it goes along with them, on slow phones too.
    manager->SetConfig("Aim");
    world.Run(1.0f);
    for (const float frameTime : {1.0f / 60.0f, 1.0f / 30.0f})
    {
        for (float time = 0.0f; time < 1.2f; time += frameTime)
        {
            passer.SetPosition(passer.Position() + Vector3{1.5f * frameTime, 0, 0});
            world.RunFrame(frameTime);
        }
        EXPECT_NEAR(manager->WorldToViewportPoint(passer.Position()).x, 0.5f, 0.03f);
    }

    // Until the player turns away, with a finger.
    swipe = -0.005f;
    for (int i = 0; i < 30; ++i)
    {
        passer.SetPosition(passer.Position() + Vector3{0.03f, 0, 0});
        world.RunFrame(1.0f / 30.0f);
    }
    swipe = 0.0f;
    Turn(0.0f, 0.0f);
    EXPECT_GT(std::abs(manager->WorldToViewportPoint(passer.Position()).x - 0.5f), 0.1f);

    // While the game is paused nothing turns.
    Time::SetScale(0.0f);
    const float yaw = Yaw();
    Turn(0.5f, 0.0f);
    world.Run(0.1f);
    EXPECT_NEAR(Yaw(), yaw, 0.001f);
    Time::SetScale(1.0f);
}

TEST_F(CameraManagerTest, WhoAimsAloneIsStillShownTheWay)
{
    Bean<QuietPreferences>().SaveValue("UseAimAssist", false);
    Bean<QuietCanvas>().OpenSceneView();
    EXPECT_FALSE(Bean<IAimAssistManager>().UsesAimAssist());
    const Vector3 goal{-30, 0, 0};
    Bean<IAimAssistManager>().TurnTo(goal);
    world.Run(0.6f);
    EXPECT_NEAR(manager->WorldToViewportPoint(goal + Vector3::Up * 1.5f).x, 0.5f, 0.02f);
}

TEST_F(CameraManagerTest, HitsShakeForAMoment)
{
    const Quaternion still = manager->GetGameCameraRotation();
    manager->StartCameraEffect(CameraEffect::Hit);
    player->SetPosition({0, 0, 1});
    world.RunFrame(0.02f);
    EXPECT_GT(Angle(still, manager->GetGameCameraRotation()), 3.0f);
    world.Run(0.6f);
    EXPECT_LT(Angle(still, manager->GetGameCameraRotation()), 0.01f);
    EXPECT_THROW(manager->StartCameraEffect(static_cast<CameraEffect>(5)), std::out_of_range);
}

TEST_F(CameraManagerTest, SettingsAreKeptAndReadAgainAfterAPause)
{
    manager->SetCameraSensitivity(0.01f);
    EXPECT_EQ(manager->GetCameraSensitivity(), 0.05f);
    auto& preferences = Bean<QuietPreferences>();
    EXPECT_EQ(preferences.LoadValue("CameraSensitivity", 1.0f), 0.05f);
    preferences.SaveValue("CameraSensitivity", 0.5f);
    Bean<QuietCanvas>().OpenSceneView();
    EXPECT_EQ(manager->GetCameraSensitivity(), 0.5f);
}

TEST_F(CameraManagerTest, FramesAllocateNothing)
{
    Put("Wall", {0, 0, -1.5f}, {20, 20, 0.2f});
    Turn(0.005f, 0.0f);
    world.Run(6.0f); // all the way round
    const AllocationCount allocations;
    world.Run(6.0f);
    EXPECT_EQ(allocations.Get(), 0);
}
