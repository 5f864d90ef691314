#include "Mission/SmartCars/Behaviour/CarBehaviourController.h"

#include "Common/Database/IDatabaseManager.h"
#include "Engine/Data/Templates.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

namespace
{
// Notes that it was asked.
class CarBehaviourTestQuestion final : public CarDecision
{
public:
    bool GetDecision(BinderoContext&, CarBehaviourController&) const override
    {
        asked += name;
        return answer;
    }
    void Describe(Fields& fields) override { fields("name", name)("answer", answer); }

    static inline std::string asked;

private:
    std::string name;
    bool answer = false;
};
const AssetClass<CarBehaviourTestQuestion> questionClass{"TestQuestion"};

// Steps one car, as its owner does.
class CarStepper final : public Component
{
public:
    void Frame() override
    {
        car->behaviourController->ProcessActions();
        car->behaviourController->ProcessTransitions();
    }
    void PhysicsStep() override
    {
        car->autopilot->FixedUpdateProcess(true, false);
        car->vehicleParent->FixedUpdateProcess();
    }

    CarContainer* car = nullptr;
};
const ComponentClass<CarStepper> behaviourStepperClass{"CarStepper"};

// A car of two on a wide level ground.
class CarBehaviourControllerTest : public MissionTest
{
protected:
    CarBehaviourControllerTest()
    {
        const auto& info = Bean<IDatabaseManager>().GetInfo<CarInfo>("Vehicle/Car/Cadilo");
        car.status = std::make_shared<CarStatus>();
        car.status->vehicleID = Bean<IRuntimeGeneratorID>().GetUniqueID();
        car.status->info = &info;
        car.status->currentHealth = static_cast<float>(info.defaultHealth);
        for (const char* name : {"NPC/SimpleMan1", "NPC/SimpleWoman1"})
        {
            const auto& person = Bean<IDatabaseManager>().GetInfo<NPCInfo>(name);
            car.status->npcStatus.push_back(
                std::make_shared<NPCStatus>(Bean<IRuntimeGeneratorID>().GetUniqueID(), person, person.maxHealth));
        }

        SceneObject& object = SceneObject::Copy(Templates::Get("Vehicles/ComplexCar"));
        object.SetPosition({20, 0.05f, 0});
        object.SetActive(true);
        car.presenter = object.Get<IComplexCarPresenter>();
        car.presenter->Setup(SceneContext::Instance(), *info.model, {}, info.mass, car.status->vehicleID, 0.0f);
        car.vehicleParent = car.presenter->GetCarVehicle();
        car.crew.Seat(SceneContext::Instance(), Templates::Get("NPC/SeatedBody"), *car.status, *car.presenter);
        car.autopilot = std::make_unique<CarAutopilotController>(*car.presenter, info, -1.0f);
        car.behaviourController = std::make_unique<CarBehaviourController>(SceneContext::Instance(), car);
        object.Add<CarStepper>().car = &car;
    }

    // States with their names and transitions.
    void Behave(const std::string& states, CarBehaviourType type = CarBehaviourType::QuestCar)
    {
        const std::string name = "TestBehaviour" + std::to_string(behaviourCount++);
        ContentFiles::Define(name, R"({"class": "CarBehaviourGraph", "states": [)" + states + "]}");
        car.behaviourController->SetBehaviourGraph({type, &Assets::Get<CarBehaviourGraph>(name)});
    }
    const std::string& State() const { return car.behaviourController->CurrentState()->name; }

    CarContainer car;
    int behaviourCount = 0;
};
}

TEST_F(CarBehaviourControllerTest, TakesTheFirstTransitionThatLeadsSomewhere)
{
    CarBehaviourTestQuestion::asked.clear();
    Behave(R"({"class": "CarBehaviourState", "name": "Start", "transitions": [
        {"decisions": [{"class": "TestQuestion", "name": "a"}], "trueState": "Wrong"},
        {"decisions": [{"class": "MultiDecision", "decisions": [
            {"class": "TestQuestion", "name": "b"}, {"class": "TestQuestion", "name": "c", "answer": true}]}], "falseState": "Next"},
        {"decisions": [{"class": "TestQuestion", "name": "d", "answer": true}], "trueState": "Wrong"}]},
        {"class": "CarBehaviourState", "name": "Next"}, {"class": "CarBehaviourState", "name": "Wrong"})");
    world.RunFrame(0.02f);
    EXPECT_EQ(State(), "Next");
    EXPECT_EQ(CarBehaviourTestQuestion::asked, "abc");
}

TEST_F(CarBehaviourControllerTest, WaitsBeginAnewWithEachState)
{
    const std::string wait = R"({"class": "CarBehaviourState", "name": "Wait", "transitions": [
        {"decisions": [{"class": "CarWaitTimeDecision", "waitTime": 1}], "trueState": "Then"}]},
        {"class": "CarBehaviourState", "name": "Then", "transitions": [
        {"decisions": [{"class": "CarWaitTimeDecision", "waitTime": 1}], "trueState": "End"}]},
        {"class": "CarBehaviourState", "name": "End"})";
    Behave(wait);
    world.Run(0.8f);
    Behave(wait); // no change
    world.Run(0.4f);
    EXPECT_EQ(State(), "Then");
    world.Run(0.6f);
    EXPECT_EQ(State(), "Then");

    // Another behaviour begins at its start, but the wait goes on.
    Behave(wait, CarBehaviourType::QuestChaseCar);
    EXPECT_EQ(State(), "Wait");
    world.Run(0.4f);
    EXPECT_EQ(State(), "Then");
}

TEST_F(CarBehaviourControllerTest, CrewGetsOutAtTheDoorsOrFallsOut)
{
    const int driver = car.status->npcStatus[0]->npcID;
    const int passenger = car.status->npcStatus[1]->npcID;
    car.status->npcStatus[1]->isDead = true;
    world.Run(0.1f); // until he sits
    Behave(R"({"class": "CarBehaviourState", "actions": [{"class": "EjectNPCFromCar"}]})");
    const SceneObject& hips = *car.crew.At(0)->GetModelHelper()->GetBoneTransform(HumanBone::Hips);
    Vector3 place = hips.Position();
    float leap = 0.0f;
    for (int i = 0; i < 108; ++i)
    {
        world.RunFrame(1.0f / 60.0f);
        leap = std::max(leap, Distance(hips.Position(), std::exchange(place, hips.Position())));
    }
    EXPECT_LT(leap, 0.2f);
    EXPECT_FALSE(Bean<INPCManager>().IsContainsParentId(driver));
    world.Run(0.4f);
    EXPECT_TRUE(Bean<INPCManager>().IsNPCAllRight(driver));
    EXPECT_NEAR(Bean<INPCManager>().GetTargetTransform(driver)->Position().x, 18.6f, 0.6f);
    EXPECT_FALSE(Bean<INPCManager>().IsContainsParentId(passenger));
    EXPECT_FALSE(car.status->npcStatus[0]);
    EXPECT_TRUE(car.status->npcStatus[1]) << "the dead stay";
    EXPECT_GE(car.ejectProgress, 2.0f);
}

TEST_F(CarBehaviourControllerTest, CrewFallsOutOfACarOnItsSide)
{
    const int driver = car.status->npcStatus[0]->npcID;
    car.presenter->SetPosition({20, 1.5f, 0});
    car.presenter->SetRotation(Quaternion::Euler(0, 0, 80));
    Behave(R"({"class": "CarBehaviourState", "actions": [{"class": "EjectNPCFromCar"}]})");
    world.Run(0.7f);
    const auto sideOf = [this](int seat)
    {
        const SceneObject& hips = *car.crew.At(seat)->GetModelHelper()->GetBoneTransform(HumanBone::Hips);
        return car.presenter->GetRootGameObject().ToLocalPoint(hips.Position()).x;
    };
    EXPECT_LT(sideOf(0), -1.2f) << "each jumps through his own door";
    EXPECT_GT(sideOf(1), 1.2f);
    world.Run(0.3f);
    EXPECT_TRUE(Bean<INPCManager>().IsContainsParentId(driver));
    EXPECT_FALSE(Bean<INPCManager>().IsNPCAllRight(driver));
}

TEST_F(CarBehaviourControllerTest, DamagesTheCarInEachFrameUntilItIsDead)
{
    const float health = car.status->currentHealth;
    Behave(R"({"class": "CarBehaviourState", "actions": [{"class": "DamageCar", "damage": 10}]})");
    world.RunFrame(0.02f);
    world.RunFrame(0.1f);
    EXPECT_EQ(car.status->currentHealth, health - 20.0f);
    car.status->isDead = true;
    world.RunFrame(0.02f);
    EXPECT_EQ(car.status->currentHealth, health - 20.0f);
}

// Drives past the player, and turns to him when told to.
TEST_F(CarBehaviourControllerTest, GoesStraightOnUntilItTurnsToThePlayer)
{
    Behave(
        R"({"class": "CarBehaviourState", "name": "Straight", "actions": [{"class": "FullThrottleAction"}], "transitions": [
        {"decisions": [{"class": "CheckVelocityDecision", "minVelocity": 9}], "falseState": "Turn"}]},
        {"class": "CarBehaviourState", "name": "Turn", "actions": [{"class": "RotateToPlayer"}]})");
    world.Run(2.0f);
    EXPECT_NEAR(car.presenter->GetPosition().x, 20.0f, 0.3f);
    RunUntil([this] { return State() == "Turn"; });
    world.Run(6.0f);
    EXPECT_LT(Angle(Player().GetPlayerPosition() - car.presenter->GetPosition(), car.presenter->ForwardDir()), 30.0f);
}

TEST(CarBehaviourContentTest, EachKindHasItsBehaviour)
{
    World world;
    for (const EnumName& type : NamesOf(CarBehaviourType{}))
        EXPECT_NO_THROW(Assets::Get<CarBehaviourGraph>("Vehicles/Drivers/" + type.name)) << type.name;
}
