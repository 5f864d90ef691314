// What happens in the demo "Chase": somebody is shot at in his car, then the police hunt the player through the town.

#include "Bindero/Core/SceneContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Input/IInputManager.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/NewVehicle.h"

#include <algorithm>

namespace
{
// Brings cars, shoots at some, drives the player's own and tells where all of them are.
class ChaseTour final : public Component
{
public:
    struct Car
    {
        float at = 0.0f; // seconds of real time since the start
        std::string vehicle;
        std::vector<std::string> crew;
        Ref<SceneObject> place;
        bool isHunter = false; // belongs to an AI driver from the start
        float shootAt = 0.0f;  // 0 for never

        int id = 0;
        bool wasShot = false;
        bool hasFollowed = false;
        std::string_view owner;

        void Describe(Fields& fields)
        {
            fields("at", at)("vehicle", vehicle)("crew", crew)("place", place)("isHunter", isHunter);
            fields("shootAt", shootAt);
        }
    };

    void Describe(Fields& fields) override
    {
        fields("cars", cars)("route", route)("playerSpeed", playerSpeed);
        fields("lookBackAt", lookBackAt)("camera", camera)("wantedAt", wantedAt)("forgivenAt", forgivenAt);
    }

    void Frame() override
    {
        if (!SceneContext::Find<ISmartCarManager>())
            return;
        const double now = Time::UnscaledNow();
        for (Car& car : cars)
        {
            if (car.id == 0 && now >= car.at)
                Bring(car);
            if (car.shootAt > 0.0f && !car.wasShot && now >= car.shootAt)
                Shoot(car);
            if (car.wasShot)
                Accompany(car);
            if (car.id != 0)
                TellOwner(car);
            if (car.isHunter && car.id != 0 && !car.hasFollowed)
                car.hasFollowed = HasFollowed(car);
        }
        const bool isWanted = wantedAt > 0.0f && now >= wantedAt && now < forgivenAt;
        auto& police = Bean<IPoliceManager>();
        if (!isWanted && police.CurrentCriminalStars() > 0)
            police.ResetCriminalPoints();
        while (isWanted && police.CurrentCriminalStars() < 3)
            police.PlayerCreateCriminal(Criminal::KillCar, -1, Bean<IPlayerManager>().GetPlayerPosition());
        Drive();
        LookBack();
        if (now >= nextReport)
            Report();
    }
    void LateFrame() override { LookBack(); }

private:
    void Bring(Car& car)
    {
        if (car.isHunter)
        {
            car.id = Bean<ISmartCarManager>().SpawnSmartCar(car.vehicle, car.crew, car.place->Position(),
                                                            car.place->Rotation(), -1.0f);
            return;
        }
        const auto status = std::make_shared<CarStatus>();
        NewVehicle::AddCrew(*status, car.crew, Bean<IDatabaseManager>(), Bean<IRuntimeGeneratorID>());
        NewVehicle::Fill(*status, Bean<IDatabaseManager>().GetInfo<CarInfo>(car.vehicle), car.place->Position(),
                         car.place->Rotation(), Bean<IDatabaseManager>(), Bean<IRuntimeGeneratorID>(),
                         Random::Shared());
        car.id = status->vehicleID;
        Bean<ITrafficManager>().AddVehicleControl(status);
    }

    static void Shoot(Car& car)
    {
        car.wasShot = true;
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(car.id).Hit({.ownerId = car.id,
                                                                        .otherId = Bean<IPlayerManager>().GetPlayerID(),
                                                                        .damage = 15.0f,
                                                                        .damageType = DamageType::Bullet,
                                                                        .hitPos = car.place->Position(),
                                                                        .hitDir = Vector3::Up});
        Bean<ISmartCarManager>().SetCarRemovableInactiveSector(car.id, false);
        Bean<ISectorManager>().AddAdditionalTrackTransform(*car.place);
    }

    // Keeps the streets around it awake, so that the driver can calm down however far he flees.
    static void Accompany(const Car& car)
    {
        Vector3 position;
        Quaternion rotation;
        if (Bean<ISmartCarManager>().GetVehiclePositionAndRotation(car.id, position, rotation))
            car.place->SetPose(position, rotation);
    }

    void TellOwner(Car& car) const
    {
        std::string_view owner = "nobody";
        if (Bean<ISmartCarManager>().IsContainsParentId(car.id))
            owner = "an AI driver";
        else if (Bean<ITrafficManager>().IsContainsParentId(car.id))
            owner = "the traffic";
        else if (Bean<IPlayerManager>().IsCarIDPlayer(car.id))
            owner = "the player";
        if (owner == car.owner)
            return;
        car.owner = owner;
        Log::Info("{:.1f}: {} {} belongs to {}", Time::UnscaledNow(), car.vehicle, &car - cars.data(), owner);
    }

    // Far from where it set out. Even one that others hold up at a crossing isn't far behind.
    static bool HasFollowed(const Car& car)
    {
        constexpr float far = 60.0f, near = 100.0f; // metres
        Vector3 position;
        Quaternion rotation;
        return Bean<ISmartCarManager>().GetVehiclePositionAndRotation(car.id, position, rotation) &&
               Distance(position, car.place->Position()) > far &&
               Distance(position, Bean<IPlayerManager>().GetPlayerPosition()) < near;
    }

    // Along the route, once the player sits at a wheel.
    void Drive()
    {
        auto& player = Bean<IPlayerManager>();
        if (!player.IsPlayerCarDrive() || next >= route.size())
            return;
        constexpr float cornerSpeed = 8.5f;
        const Vector3 way = (route[next]->Position() - player.GetPlayerPosition()).Flat();
        if (way.Length() < 11.0f && ++next == route.size())
            return Steer(0.0f, 0.0f);
        const Vector3 velocity = player.GetPlayerVelocity().Flat();
        if (standingTime >= 0.0f)
            standingTime = velocity.Length() < 1.0f ? standingTime + Time::Delta() : 0.0f;
        if (standingTime > 1.0f)
            standingTime = -1.5f;
        const Vector3 forward = player.GetPlayerTransform().Forward().Flat().Normalised();
        const float side = Cross(forward, way.Normalised()).y;
        const float speed = std::abs(side) > 0.2f || way.Length() < 22.0f ? cornerSpeed : playerSpeed;
        if (standingTime < 0.0f) // backs out
        {
            standingTime += Time::Delta();
            return Steer(side > 0.0f ? -1.0f : 1.0f, -1.0f);
        }
        Steer(std::clamp(side * 2.5f, -1.0f, 1.0f), velocity.Length() > speed + 3.0f ? -1.0f
                                                    : velocity.Length() > speed      ? 0.0f
                                                                                     : 1.0f);
    }

    static void Steer(float side, float throttle)
    {
        Bean<IInputManager>().RaiseInputEvent(InputType::HorizontalMove, side);
        Bean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, throttle);
    }

    // For a moment, from before the player's car.
    void LookBack()
    {
        constexpr float seconds = 1.5f;
        if (!camera || !SceneContext::Find<ICameraManager>())
            return;
        const double now = Time::UnscaledNow();
        const bool mustLook =
            std::ranges::any_of(lookBackAt, [now](float at) { return now >= at && now < at + seconds; });
        if (mustLook != camera->IsActive())
        {
            camera->SetActive(mustLook);
            Bean<ICameraManager>().SetCameraState(!mustLook);
        }
        if (!mustLook)
            return;
        const SceneObject& player = Bean<IPlayerManager>().GetPlayerTransform();
        const Vector3 ahead = player.Forward().Flat().Normalised();
        camera->SetPose(player.Position() + ahead * 7.0f + Vector3::Up * 3.5f,
                        Quaternion::LookRotation(-ahead - Vector3::Up * 0.22f, Vector3::Up));
        Bean<ICameraManager>().GetGameCameraTransform().SetPose(camera->Position(), camera->Rotation());
    }

    void Report()
    {
        nextReport = Time::UnscaledNow() + 1.0;
        const auto& player = Bean<IPlayerManager>();
        const Vector3 place = player.GetPlayerPosition();
        std::string text = fmt::format("{:.0f}: player at {:.0f} {:.0f}, {:.0f} km/h; hunters", Time::UnscaledNow(),
                                       place.x, place.z, player.GetPlayerVelocity().Length() * 3.6f);
        for (const Car& car : cars)
        {
            Vector3 position;
            Quaternion rotation;
            if (car.id != 0 && Bean<ISmartCarManager>().GetVehiclePositionAndRotation(car.id, position, rotation))
                text +=
                    fmt::format(" {:.0f} m away at {:.0f} {:.0f};", Distance(position, place), position.x, position.z);
        }
        if (std::ranges::count_if(cars, &Car::hasFollowed) > 1)
            text += " several have followed him";
        Log::Info("{}", text);
    }

    // Set by designers
    std::vector<Car> cars;
    std::vector<Ref<SceneObject>> route;
    float playerSpeed = 20.0f;     // metres a second
    std::vector<float> lookBackAt; // seconds
    Ref<SceneObject> camera;       // none for never looking back
    float wantedAt = 0.0f;         // seconds, as the next
    float forgivenAt = 0.0f;

    size_t next = 0;
    float standingTime = 0.0f; // seconds; below 0 those left for backing out
    double nextReport = 0.0;
};
const ComponentClass<ChaseTour> componentClass{"ChaseTour"};
}
