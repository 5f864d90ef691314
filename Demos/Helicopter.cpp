// The demo "Helicopter".

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Ability/Rope/IRopeDraggableManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/SmartHelicopters/ISmartHelicopterManager.h"
#include "Mission/Vehicle/Helicopter/SearchLight.h"

#include <utility>

namespace
{
// Makes the player wanted, watches the helicopter that comes for him, and shoots it down.
class HelicopterTour final : public Component
{
public:
    void Describe(Fields& fields) override { fields("wantedAt", wantedAt)("shootAt", shootAt)("eye", eye); }

    void Frame() override
    {
        if (!SceneContext::Exists())
            return;
        const double now = Time::UnscaledNow();
        if (now >= wantedAt && !std::exchange(isWanted, true))
        {
            auto& police = Bean<IPoliceManager>();
            while (police.CurrentCriminalStars() < 3)
                police.PlayerCreateCriminal(Criminal::KillCar, -1, Bean<IPlayerManager>().GetPlayerPosition());
            Bean<ICameraManager>().SetCameraState(false);
            eye->SetActive(true);
        }
        if (isWanted)
            Watch();
        if (now >= shootAt && now >= nextShot && id != -1)
        {
            nextShot = now + 0.1;
            Bean<ISmartHelicopterManager>().Hit(
                {.ownerId = id, .otherId = -1, .damage = 12, .damageType = DamageType::Bullet, .hitPos = place});
        }
    }

    // From behind the helicopter and, now and then, from behind the player.
    void LateFrame() override
    {
        if (!isWanted || !SceneContext::Exists())
            return;
        const Vector3 player = Bean<IPlayerManager>().GetPlayerPosition() + Vector3::Up;
        const Vector3 way = (player - place).Flat().Normalised();
        const bool isBehindPlayer = std::fmod(Time::UnscaledNow(), 6.0) > 3.0;
        const Vector3 aside = Cross(Vector3::Up, way) * 4.0f;
        eye->SetPosition(isBehindPlayer ? player + way * 5.0f + Vector3::Up
                                        : place - way * 9.0f + aside + Vector3::Up * 4.5f);
        eye->SetForward((isBehindPlayer ? Lerp(player, place, 0.5f) : Lerp(place, player, 0.3f)) - eye->Position());
    }

private:
    void Watch()
    {
        auto& helicopters = Bean<ISmartHelicopterManager>();
        std::vector<Policeman> policemen;
        dynamic_cast<IPolicemanHolder&>(helicopters).GetAlivePolicemansPositions(policemen);
        const int before = id;
        id = policemen.empty() ? -1 : policemen.back().idPosition.id;
        if (id != -1)
            place = policemen.back().idPosition.pos;
        if (before == -1 && id != -1)
            Log::Info("A helicopter comes");
        if (before != -1 && id == -1)
            Log::Info("The helicopter is shot down");

        const Vector3 player = Bean<IPlayerManager>().GetPlayerPosition();
        if (id == -1 || Time::UnscaledNow() < nextReport)
            return;
        nextReport = Time::UnscaledNow() + 1.0;
        Log::Info("{:.0f}: it is {:.0f} m away at a height of {:.0f} m", Time::UnscaledNow(), Distance(place, player),
                  place.y - player.y);
        SceneObject& helicopter = *dynamic_cast<IRopeDraggableManager&>(helicopters).Drag(id, {}, 0.0f);
        if (helicopter.GetInChildren<SearchLight>()->IsOn(player + Vector3::Up))
            Log::Info("Its light is on the player");
    }

    // Set by designers, in seconds of real time since the start
    double wantedAt = 0.0;
    double shootAt = 0.0;
    Ref<SceneObject> eye;

    bool isWanted = false;
    int id = -1;
    Vector3 place;
    double nextShot = 0.0;
    double nextReport = 0.0;
};
const ComponentClass<HelicopterTour> componentClass{"HelicopterTour"};
}
