#include "Bindero/Core/SceneContext.h"
#include "Common/Database/ContentNames.h"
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

namespace
{
constexpr float NearDistance = 40.0f; // metres, as the next two
constexpr float FarDistance = 55.0f;
constexpr float ForgetDistance = 200.0f; // by then somebody else may have parked there
constexpr float TimeBetweenLooks = 0.5f; // seconds

// A parked vehicle of the scenery. While the player is near, the traffic has one that can be taken in its place.
class ParkedCar final : public Component
{
public:
    void Describe(Fields& fields) override { fields("vehicleName", vehicleName, ContentNames::Vehicle); }

    // Spread over time: they came at once.
    void Started() override { sinceLook = TimeBetweenLooks * static_cast<float>(Object().InstanceId() % 32) / 32.0f; }

    void Frame() override
    {
        sinceLook += Time::Delta();
        if (sinceLook < TimeBetweenLooks || !SceneContext::Exists())
            return;
        sinceLook = 0.0f;
        auto* playerManager = SceneContext::Instance().FindBean<IPlayerManager>();
        auto* trafficManager = SceneContext::Instance().FindBean<ITrafficManager>();
        if (!playerManager || !trafficManager)
            return;

        const float distance = Distance(playerManager->GetPlayerPosition(), Object().Position());
        if (isScenery && distance < NearDistance)
            BecomeReal(*trafficManager);
        else if (!isScenery && distance > FarDistance && (IsInPlace(*trafficManager) || distance > ForgetDistance))
            BecomeScenery(*trafficManager);
    }

private:
    void BecomeReal(ITrafficManager& trafficManager)
    {
        static const int paint = ShaderValues::IdOf("_ColorVar0");
        const auto* info = SceneContext::Instance().GetBean<IDatabaseManager>().FindInfo<CarInfo>(vehicleName);
        if (!info)
            return; // told when it was read; it stays scenery
        const auto status = std::make_shared<CarStatus>();
        status->vehicleID = vehicleID = SceneContext::Instance().GetBean<IRuntimeGeneratorID>().GetUniqueID();
        status->info = info;
        status->currentHealth = static_cast<float>(info->defaultHealth);
        status->lastWorldPosition = Object().Position();
        status->lastWorldRotation = Object().Rotation();
        status->currentVehiclePalette = {Object().Get<Renderer>()->Values().GetColour(paint), Colour::White};
        trafficManager.AddVehicleControl(status);
        Show(!trafficManager.IsContainsParentId(vehicleID)); // the traffic takes none in a sleeping sector
    }

    // One that was moved, taken or destroyed leaves the place empty.
    bool IsInPlace(const ITrafficManager& trafficManager) const
    {
        Vector3 position;
        Quaternion rotation;
        return trafficManager.GetVehiclePositionAndRotation(vehicleID, position, rotation) &&
               Distance(position, Object().Position()) < 0.5f;
    }

    void BecomeScenery(ITrafficManager& trafficManager)
    {
        if (IsInPlace(trafficManager))
            trafficManager.ForcedRemoveObjectByID(vehicleID);
        Show(true);
    }

    void Show(bool isShown)
    {
        isScenery = isShown;
        for (Renderer* renderer : Object().GetAllInChildren<Renderer>())
            renderer->SetEnabled(isShown);
        for (Collider* collider : Object().GetAllInChildren<Collider>())
            collider->SetEnabled(isShown);
    }

    std::string vehicleName;

    bool isScenery = true;
    int vehicleID = 0;
    float sinceLook = 0.0f; // seconds
};
const ComponentClass<ParkedCar> componentClass{"ParkedCar"};
}
