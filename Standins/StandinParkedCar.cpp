/*
 * Swaps a car of the scenery for one run by the traffic manager when the player comes near, and
 * swaps it back when the player goes away. Frame() measures the distance now and then and calls
 * Appear() or Leave(). The state is in two fields: vehicleID is 0 while the scenery is shown, and
 * isGone ends the swapping for good once the car has left its place.
 */
#include "Bindero/Core/SceneContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Picture/Renderer.h"
#include "Engine/Time/Time.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"

// A parked car of the scenery. While the player is near, one that can be taken stands in its place.
class StandinParkedCar final : public Component
{
public:
    void Describe(Fields& fields) override { fields("vehicleName", vehicleName); }

    void Frame() override
    {
        // The instance ID shifts the turn of each car: with ID 7 it comes at frame 23, as 23 + 7 =
        // 30, and again at frame 53.
        const bool isTurn = (Time::FrameCount() + Object().InstanceId()) % 30 == 0; // a few of them look each frame
        if (isGone || !isTurn || !SceneContext::Exists())
            return;
        auto* playerManager = SceneContext::Instance().FindBean<IPlayerManager>();
        auto* trafficManager = SceneContext::Instance().FindBean<ITrafficManager>();
        if (!playerManager || !trafficManager)
            return;

        // The gap between the two distances keeps a player who walks along the border from
        // swapping the car back and forth. At 45 metres nothing changes: a car that appeared
        // stays, and one that did not is still scenery.
        const float distance = Distance(playerManager->GetPlayerPosition(), Object().Position());
        if (vehicleID == 0 && distance < NearDistance)
            Appear(*trafficManager);
        else if (vehicleID != 0 && distance > FarDistance)
            Leave(*trafficManager);
    }

private:
    static constexpr float NearDistance = 40.0f; // metres
    static constexpr float FarDistance = 55.0f;

    void Appear(ITrafficManager& trafficManager)
    {
        // Static, so the name is looked up once for all cars.
        static const int paint = ShaderValues::IdOf("_ColorVar0");
        const auto& info = SceneContext::Instance().GetBean<IDatabaseManager>().GetInfo<CarInfo>(vehicleName);
        const auto status = std::make_shared<CarStatus>();
        // The ID is kept here as well as in the status, since Leave() finds the car by it. It must
        // not be 0, which stands for no car.
        status->vehicleID = vehicleID = SceneContext::Instance().GetBean<IRuntimeGeneratorID>().GetUniqueID();
        // Only a pointer is stored, so the database entry has to outlive the status.
        status->info = &info;
        status->currentHealth = static_cast<float>(info.defaultHealth);
        status->lastWorldPosition = Object().Position();
        status->lastWorldRotation = Object().Rotation();
        status->currentVehiclePalette = {Object().Get<Renderer>()->Values().GetColour(paint), Colour::White};
        // The scenery stands in the very place where the new car is put, so its picture and
        // colliders are switched off first.
        Show(false);
        trafficManager.AddVehicleControl(status);
    }

    // One that was moved, taken or destroyed leaves the place empty.
    void Leave(ITrafficManager& trafficManager)
    {
        Vector3 position;
        Quaternion rotation;
        // Position is filled in by the call on the left, and && makes sure it is read only if the
        // car was found. Half a metre is the limit: a car pushed by 0.8 metres counts as gone.
        const bool isHere = trafficManager.GetVehiclePositionAndRotation(vehicleID, position, rotation) &&
                            Distance(position, Object().Position()) < 0.5f;
        isGone = !isHere;
        // The scenery stays hidden and the car is left to the traffic manager. Frame() returns
        // early from now on, so vehicleID needs no reset.
        if (isGone)
            return;
        trafficManager.ForcedRemoveObjectByID(vehicleID);
        vehicleID = 0;
        Show(true);
    }

    void Show(bool isShown)
    {
        Object().Get<Renderer>()->SetEnabled(isShown);
        // Colliders are looked for among the children too, but only the object's own Renderer is
        // switched.
        for (Collider* collider : Object().GetAllInChildren<Collider>())
            collider->SetEnabled(isShown);
    }

    std::string vehicleName;

    int vehicleID = 0;
    bool isGone = false;
};

static const ComponentClass<StandinParkedCar> componentClass{"ParkedCar"};
