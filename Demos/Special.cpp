// What comes down beside the player in the demo "Special".

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/VehicleDelivery/IVehicleDeliveryManager.h"

namespace
{
// Orders a vehicle, and tells how the player drives and flies.
class SpecialTour final : public Component
{
public:
    void Describe(Fields& fields) override { fields("order", order)("orderAt", orderAt); }

    void Frame() override
    {
        if (!SceneContext::Exists())
            return;
        if (!hasOrdered && Time::UnscaledNow() >= orderAt)
        {
            hasOrdered = true;
            Bean<IVehicleDeliveryManager>().OrderVehicle(order);
        }
        if (Time::UnscaledNow() >= nextReport)
            Report();
    }

private:
    void Report()
    {
        nextReport = Time::UnscaledNow() + 1.0;
        const auto& player = Bean<IPlayerManager>();
        if (player.IsPlayerCarDrive())
            Log::Info("{:.0f}: at {:.0f} km/h, at a height of {:.0f}", Time::UnscaledNow(),
                      player.GetPlayerVelocity().Length() * 3.6f, player.GetPlayerPosition().y);
    }

    // Set by designers
    std::string order;    // a vehicle
    float orderAt = 0.0f; // seconds of real time since the start

    bool hasOrdered = false;
    double nextReport = 0.0;
};
const ComponentClass<SpecialTour> componentClass{"SpecialTour"};
}
