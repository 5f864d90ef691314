// What happens to vehicles in the demo "Drive".

#include "Bindero/Core/SceneContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"

namespace
{
// Tells how fast the player drives. Parks a car, shoots it to pieces and ties a balloon to the wreck.
class DriveTour final : public Component
{
public:
    struct DemoCar
    {
        std::string vehicle;
        std::string driver;
        float parkAt = 0.0f; // seconds of real time since the start, as the next two
        float shootAt = 0.0f;
        float liftAt = 0.0f;
        Ref<SceneObject> place;

        void Describe(Fields& fields)
        {
            fields("vehicle", vehicle)("driver", driver)("parkAt", parkAt)("shootAt", shootAt)("liftAt",
                                                                                               liftAt)("place", place);
        }
    };

    void Describe(Fields& fields) override { fields("waitingCar", waitingCar)("victim", victim); }

    void Frame() override
    {
        if (!SceneContext::Exists())
            return;
        const double now = Time::UnscaledNow();
        if (id == -1 && now >= waitingCar.parkAt)
            Park(waitingCar);
        if (step == 0 && now >= victim.parkAt)
        {
            ++step;
            Park(victim);
        }
        else if (step == 1 && now >= victim.shootAt)
            Shoot();
        else if (step == 2 && now >= victim.liftAt)
            Lift();
        if (Bean<INPCManager>().IsContainsParentId(driverId))
        {
            Log::Info("The driver is out of his car");
            driverId = -1;
        }
        if (now >= nextReport)
            Report();
    }

private:
    void Park(const DemoCar& victim)
    {
        const auto& info = Bean<IDatabaseManager>().GetInfo<CarInfo>(victim.vehicle);
        const auto status = std::make_shared<CarStatus>();
        id = status->vehicleID = Bean<IRuntimeGeneratorID>().GetUniqueID();
        status->info = &info;
        status->currentHealth = static_cast<float>(info.defaultHealth);
        status->lastWorldPosition = victim.place->Position();
        status->lastWorldRotation = victim.place->Rotation();
        if (!victim.driver.empty())
        {
            static const RoadPoint deadEnd; // so that the driver waits
            status->roadPointForReturnToTraffic = &deadEnd;
            const auto& driver = Bean<IDatabaseManager>().GetInfo<NPCInfo>(victim.driver);
            driverId = Bean<IRuntimeGeneratorID>().GetUniqueID();
            status->npcStatus.push_back(std::make_shared<NPCStatus>(driverId, driver, driver.maxHealth));
        }
        Bean<ITrafficManager>().AddVehicleControl(status);
    }

    // A shot every tenth of a second.
    void Shoot()
    {
        if (Time::UnscaledNow() < nextShot)
            return;
        nextShot = Time::UnscaledNow() + 0.1;
        if (!Bean<ITrafficManager>().IsContainsParentId(id))
        {
            Log::Info("The car explodes");
            ++step;
            return;
        }
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(
            {.ownerId = id, .otherId = -1, .damage = 15, .damageType = DamageType::Bullet});
    }

    void Lift()
    {
        ++step;
        Bean<IUniversalDialer>().Dial<IAerostatAttacherManager>(id).AttachAerostat(id, victim.place->Position() +
                                                                                           Vector3::Up);
    }

    void Report()
    {
        nextReport = Time::UnscaledNow() + 1.0;
        SceneObject* wreck =
            step == 3 ? Bean<IUniversalDialer>().Dial<IRopeDraggableManager>(id).Drag(id, {}, 0.0f) : nullptr;
        if (wreck && wreck->Position().y > 4.0f)
            Log::Info("The wreck hangs at a height of {:.0f}", wreck->Position().y);
        const auto& player = Bean<IPlayerManager>();
        if (player.IsPlayerCarDrive())
            Log::Info("{:.0f}: drives at {:.0f} km/h", Time::UnscaledNow(), player.GetPlayerVelocity().Length() * 3.6f);
    }

    // Set by designers
    DemoCar waitingCar; // which nobody shoots at
    DemoCar victim;

    int step = 0;
    int id = -1;
    int driverId = -1; // until he is thrown out
    double nextShot = 0.0;
    double nextReport = 0.0;
};
const ComponentClass<DriveTour> componentClass{"DriveTour"};
}
