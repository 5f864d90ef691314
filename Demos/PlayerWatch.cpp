// Who looks over the player's shoulder in long demos.

#include "Bindero/Core/SceneContext.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Demos/Bean.h"
#include "Demos/HeldControls.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActorWithVehicle.h"
#include "Mission/Actor/ParachuteActor/IParachutePlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Actor/SwimmingActor/ISwimmingPlayerActor.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraBehaviour.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/INPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/Vehicle/Car/GetOutFromCarPlayerActor/IGetOutFromCarPlayerActor.h"
#include "Mission/Vehicle/Car/GoToCarPlayerActor/IGoToCarPlayerActor.h"

#include <algorithm>
#include <map>
#include <utility>

namespace
{
// For how many seconds of the game something has been so without a break.
class Spell
{
public:
    // Asked in each frame.
    double Last(bool isSo)
    {
        if (!isSo)
            since = Time::Now();
        return Time::Now() - since;
    }

private:
    double since = Time::Now();
};

// Complains about what annoys a player and no error tells of: camera, controls or displays of something else than what
// he does, a view that turns without a finger on it or stays behind, a walk to a door or a fall without an end, a
// parachute that ends in free air, and gunmen who only look at him.
class PlayerWatch final : public Component
{
public:
    void Frame() override
    {
        if (!IsPlaying())
        {
            run.viewMode = {}; // after a dialog he is shown where to go
            return;
        }
        const Vector3 newPlace = Bean<IPlayerManager>().GetPlayerPosition();
        const float way = Distance(newPlace, place);
        if (Time::SinceSceneLoad() < 5.0 || !Bean<IPlayerManager>().IsAlive() || way > 6.0f)
            run = {}; // he is new there
        place = newPlace;
        CheckMode();
        CheckView();
        CheckPassage();
        CheckParachute(way);
        CheckAttackers();
    }

private:
    static bool IsPlaying()
    {
        return Time::Scale() > 0.0f && SceneContext::Find<IPlayerManager>() &&
               Bean<ICurrentActorProcessor>().GetCurrentActor() && Bean<ICameraManager>().GetCurrentMode();
    }

    template <class... Args>
    void Complain(fmt::format_string<Args...> text, Args&&... args)
    {
        Log::Error("{:.0f}: at {:.1f} {:.1f} {:.1f} {}", Time::UnscaledNow(), place.x, place.y, place.z,
                   fmt::format(text, std::forward<Args>(args)...));
        run = {};
    }

    // Camera, controls and displays belong to what he does, whatever came in between.
    void CheckMode()
    {
        const SceneObject* followed = Bean<ICameraManager>().GetFollowTarget();
        const float distance = followed ? Distance(followed->Position(), place) : 0.0f;
        if (run.isLeft.Last(distance > 5.0f) > 1.0)
            return Complain("the camera stays with {}, {:.0f} m away", followed->Name(), distance);

        const bool hasWalkersControls = Bean<IDefaultView>().IsActive();
        if (run.sitsAsWalker.Last(hasWalkersControls && Bean<IPlayerManager>().IsPlayerCarDrive()) > 1.0)
            return Complain("he has a walker's controls at the wheel");
        if (run.hasNoControls.Last(!Bean<IPanelManager>().GetCurrentOpenedContentView()) > 3.0)
            return Complain("he has no controls");
        if (run.hasNoDisplays.Last(hasWalkersControls && !Bean<ICommonGameView>().IsActive()) > 3.0)
            return Complain("the displays are gone");
    }

    // Unless somebody looks round, the view follows a car, and stays where it is when nobody does anything.
    void CheckView()
    {
        const Vector3 view = Bean<ICameraManager>().GetGameCameraForward();
        const Vector3 nose = Bean<ICurrentActorProcessor>().GetPlayerRotation().Forward();
        const Vector3 way = Bean<IPlayerManager>().GetPlayerVelocity();
        const std::string_view mode = Bean<ICameraManager>().GetCurrentMode()->GetName();
        const bool isLeftAlone = mode == run.viewMode && // whoever strikes is turned to his enemy
                                 !IsAnyHeld({InputType::Horizontal, InputType::Vertical, InputType::TouchPadPress,
                                             InputType::Shoot, InputType::Fire2, InputType::Aim});
        run.viewMode = mode;

        const float lag = Angle(view.Flat(), way.Flat());
        const bool drivesAhead = mode == CameraBehaviourNames::ThirdPersonCarCameraName && way.Length() > 5.0f &&
                                 Dot(way.Normalised(), nose) > 0.7f;
        if (run.lags.Last(run.leftAlone.Last(isLeftAlone) > 2.0 && drivesAhead && lag > 45.0f) > 1.0)
            return Complain("the view stays {:.0f} degrees behind the car", lag);

        const bool rests = isLeftAlone && !IsAnyHeld({InputType::HorizontalMove, InputType::VerticalMove}) &&
                           Distance(place, run.restingPlace) < 3.0f;
        if (!rests)
            run.restingPlace = place;
        if (run.rests.Last(rests) < 3.0 || Time::Now() > run.viewTime + 1.0) // on foot it may come round slowly
        {
            run.view = view;
            run.nose = nose;
            run.viewTime = Time::Now();
        }
        else if (Angle(view, run.view) > Angle(nose, run.nose) + 60.0f)
            Complain("the view turns by itself");
    }

    // Whoever goes to a door, gets out or lies on the ground has soon done with it.
    void CheckPassage()
    {
        auto* actor = Bean<ICurrentActorProcessor>().GetCurrentActor();
        const bool isPassing =
            dynamic_cast<IGoToCarPlayerActor*>(actor) || dynamic_cast<IGetOutFromCarPlayerActor*>(actor) ||
            (dynamic_cast<IRagdollPlayerActor*>(actor) && Bean<IPlayerManager>().GetPlayerVelocity().Length() < 2.0f);
        if (run.passes.Last(isPassing && actor == run.actor) > 8.0)
            return Complain("{} takes too long", dynamic_cast<Component*>(actor)->Class().Name());
        run.actor = actor;
    }

    // Only who begins a quest is put onto his feet wherever he is.
    void CheckParachute(float way)
    {
        auto* actor = Bean<ICurrentActorProcessor>().GetCurrentActor();
        const bool hadQuest = std::exchange(run.hasQuest, Bean<IQuestManager>().HasQuest());
        const bool isQuestNew = run.sameQuest.Last(run.hasQuest == hadQuest) < 1.0;
        const bool glided = std::exchange(run.glides, dynamic_cast<IParachutePlayerActor*>(actor) != nullptr);
        const bool wasMoved = way > 2.0f; // by the demo: no glide is that fast
        if (!glided || isQuestNew || wasMoved || !dynamic_cast<IDefaultPlayerActor*>(actor))
            return;
        const LayerMask solid = Bean<IPlayerManager>().GetGroundedLayerMask();
        if (!Physics::IsTouching(QueryShape::Sphere(place + Vector3::Up, 2.0f), solid, Triggers::Ignored))
            Complain("his parachute ended in free air");
    }

    // Of several who attack some may wait, but not all.
    void CheckAttackers()
    {
        const auto& player = Bean<IPlayerManager>();
        const auto* driver = Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle();
        const float health = player.GetPlayerHP() + player.GetPlayerArmor() + (driver ? driver->GetVehicleHP() : 0.0f);
        const bool isDiving = dynamic_cast<ISwimmingPlayerActor*>(Bean<ICurrentActorProcessor>().GetCurrentActor());
        const bool isQuiet = Bean<IBattlefieldManager>().GetBattlefieldsCount() == 0; // shots may miss for long
        const double unhurt = run.unhurt.Last(isQuiet && !isDiving && health >= run.health);
        run.health = health;
        if (Time::Now() < run.nextLook)
            return;
        run.nextLook = Time::Now() + 1.0;

        std::map<int, IBaseNPCPresenter*> people;
        Bean<INPCManager>().GetPresenters(people);
        std::map<int, double> gunmen;
        for (const auto& [id, person] : people)
        {
            if (!IsGunmanBeforePlayer(id, *person))
                continue;
            const auto known = run.gunmen.find(id);
            const double since = known != run.gunmen.end() ? known->second : Time::Now();
            if (std::min(unhurt, Time::Now() - since) > 10.0)
                return Complain("{} {} has a gun and does nothing", person->GetModel()->Name(), id);
            gunmen[id] = since;
        }
        run.gunmen = std::move(gunmen);
    }

    // One who attacks him, and could.
    bool IsGunmanBeforePlayer(int id, const IBaseNPCPresenter& person) const
    {
        const auto* body = dynamic_cast<const INPCPresenter*>(&person);
        if (!body || !body->GetWeaponMuzzle() ||
            !Bean<INPCManager>().IsNPCAttacking(id, Bean<IPlayerManager>().GetPlayerID()))
            return false;
        static const LayerMask solid = Layers::Mask({"Default", "Default-IgnoreCameraCollision", "Terrain"});
        const Vector3 head = Vector3::Up * 1.6f;
        const Vector3 his = person.GetTransform().Position();
        RaycastHit hit;
        return Distance(his, place) < 15.0f &&
               (!Physics::Linecast(his + head, place + head, hit, solid, Triggers::Ignored) || hit.collider->Body());
    }

    // What is known of the player since he came to where he is.
    struct Run
    {
        std::string_view viewMode;
        Spell isLeft, sitsAsWalker, hasNoControls, hasNoDisplays;
        Spell leftAlone, lags, rests, passes, sameQuest, unhurt;
        bool hasQuest = false;
        bool glides = false;
        Vector3 restingPlace;
        Vector3 view, nose;                  // as they were at this time:
        double viewTime = 0.0;               // game time
        const IPlayerActor* actor = nullptr; // only compared
        float health = 0.0f;
        double nextLook = 0.0;        // game time
        std::map<int, double> gunmen; // and since when they are before him
    };

    Vector3 place;
    Run run;
};
const ComponentClass<PlayerWatch> componentClass{"PlayerWatch"};
}
