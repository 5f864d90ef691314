// Plays quests: goes where the signs lead, drives, fights, collects and answers.

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Common/Map/MapIconType.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Demos/Fighter.h"
#include "Demos/UnkindEnd.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Text.h"
#include "Engine/Log/Log.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelView.h"
#include "Mission/Boss/IBossManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/GPS/AlgorithmAStar.h"
#include "Mission/GPS/GpsCalculator.h"
#include "Mission/GameStarsUI/IGameStarsUIController.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/QuestManager/Quest.h"
#include "Mission/Races/IRaceResultsUIController.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/Vehicle/IVehicleManager.h"

#include <algorithm>
#include <utility>

namespace
{
// Plays by the player's controls. It is helped where they aren't the point: long ways on foot are shortened, and its
// wounds heal quickly.
class QuestPlayer final : public Component
{
public:
    void Describe(Fields& fields) override
    {
        fields("quests", quests)("skipped", skipped)("isUnkind", isUnkind)("beginning", beginning)("isHiker", isHiker);
        fields("isRestless", isRestless);
    }

    void Frame() override
    {
        if (!SceneContext::Exists() || !SceneContext::Instance().FindBean<IQuestManager>() ||
            Time::UnscaledNow() < beginning || next == quests.size())
            return;
        Tell();
        if (LookElsewhere())
            return fighter.Rest();
        if (unkindEnd.Update())
            return fighter.Rest();
        if (const bool isPaused = Time::Scale() == 0.0f; isPaused != std::exchange(wasPaused, isPaused) && isPaused)
            thinkAgain = std::max(thinkAgain, Time::UnscaledNow() + 1.2);
        if (Time::UnscaledNow() < thinkAgain)
            return;
        if (Answer())
            thinkAgain = Time::UnscaledNow() + 1.0;
        else if (Time::Scale() > 0.0f && Player().IsAlive())
            Play();
    }

private:
    // Opens another screen now and then, also in the middle of a dialog, and comes back.
    bool LookElsewhere()
    {
        if (!isRestless || Time::UnscaledNow() < nextLook)
            return isElsewhere;
        isElsewhere = !isElsewhere;
        nextLook = Time::UnscaledNow() + (isElsewhere ? 0.5 : Random::Range(0.3f, 9.0f));
        constexpr GlobalView Screens[] = {GlobalView::Menu, GlobalView::Map, GlobalView::Shop};
        if (isElsewhere)
            Bean<ICanvasManager>().OpenGlobalView(Screens[Random::Range(0, 3)]);
        else
            Bean<ICanvasManager>().OpenSceneView();
        return true;
    }

    template <class T>
    static T& Bean()
    {
        return SceneContext::Instance().GetBean<T>();
    }
    static IPlayerManager& Player() { return Bean<IPlayerManager>(); }
    static IQuestManager& Quests() { return Bean<IQuestManager>(); }

    // Reads on, and closes what has been read.
    static bool Answer()
    {
        constexpr const char* closeAd = "TestAdvertisement(Clone)/Picture/Top/Close";
        if (const SceneObject* button = Scenes::FindObject(closeAd); button && button->IsActiveInHierarchy())
            Click(closeAd);
        else if (Scenes::FindObject("Dialogs/YesNo")->IsActive())
            Click("Dialogs/YesNo/Panel/Second");
        else if (Scenes::FindObject("Hud/RateUs")->IsActive())
            Click("Hud/RateUs/Main/Later");
        else if (Bean<IDialogView>().IsActive())
            Bean<IDialogUIController>().OnContinueClick();
        else if (Bean<IRaceResultsView>().IsActive())
        {
            Log::Info("{}", Scenes::FindObject("Hud/RaceResults/Safe/Panel/Places")->Get<Text>()->GetText());
            Bean<IRaceResultsUIController>().OnContinueClick();
        }
        else if (Bean<IWeaponTestOfferPanelView>().IsActive())
            Click("Hud/WeaponOffer/Panel/Exit");
        else if (Bean<IGameStarsView>().IsActive())
            Bean<IGameStarsView>().Close();
        else if (Bean<IPanelManager>().IsHaveOpenedPopup()) // a reward, a wheel, a question
            Bean<IPanelManager>().CloseOpenedPopup();
        else
            return false;
        return true;
    }

    static void Click(std::string_view control) { Scenes::FindObject(control)->Get<Button>()->Click(); }

    void Tell()
    {
        const auto* words = Scenes::FindObject("Hud/Game/Safe/Centre/Task/Words");
        std::string state = Quests().HasQuest() ? "plays: " + words->Get<Text>()->GetText() : "has no quest";
        if (state == lastState)
            return;
        Log::Info("{:.1f}: {}", Time::UnscaledNow(), state);
        lastState = std::move(state);
        beginOfTask = Time::Now();
        fighter.Rest(); // the next weapon wants to be triggered anew
    }

    // The nearest of the things at the top of the scene that are called so.
    static const SceneObject* Find(std::string_view name)
    {
        const SceneObject* nearest = nullptr;
        const Vector3 player = Player().GetPlayerPosition();
        for (const auto& scene : Scenes::Loaded())
            for (const auto& object : scene->Roots())
                if (object->IsActive() && object->Name().starts_with(name) &&
                    (!nearest || Distance(object->Position(), player) < Distance(nearest->Position(), player)))
                    nearest = object.get();
        return nearest;
    }

    static bool IsAsked(std::string_view key)
    {
        return Scenes::FindObject("Hud/Game/Safe/Centre/Task/Words")
            ->Get<Text>()
            ->GetText()
            .starts_with(Bean<ILocalizationManager>().Translate(key));
    }

    void Play()
    {
        if (Player().GetPlayerHP() < 0.5f * Player().GetPlayerMaxHP())
            Player().HealPlayer(Player().GetPlayerMaxHP());
        if (!Quests().HasQuest())
        {
            if (Bean<ITutorialManager>().IsTutorialActive())
                return Player().IsPlayerCarDrive() ? Brake() : void();
            return Begin();
        }
        const bool isDriving = Player().IsPlayerCarDrive();
        const SceneObject* redArrow = Find("RedArrow");
        if (isDriving && redArrow && !Find("ReachPoint"))
            return IsAsked("Quest/Escape") ? DriveTo({205, 0, 38}, 30.0f) : Follow(*redArrow);
        if (isDriving)
            return Drive();
        if (Find("GreenArrow") || IsAsked("Quest/Taxi/Take"))
            return GetIn();
        if (redArrow)
            return IsAsked("Quest/StopVan") ? fighter.Attack(redArrow->Position(), 40.0f) // it comes by
                                            : Attack(redArrow->Position());
        if (IsAsked("Quest/HoldOut") && Time::Now() > beginOfTask + 40.0)
            return Player().CallDie(); // else it would never end
        if (IsAsked("Quest/Rings"))
            return Glide();
        if (FightBoss() || Fight())
            return;
        fighter.Rest();
        if (Collect())
            return;
        if (IsAsked("Quest/Reload"))
            return fighter.Attack(Player().GetPlayerPosition() + Player().GetPlayerTransform().Forward() * 5.0f, 12.0f);
        if (IsAsked("Quest/ShootBalloon"))
            return Lift();
        if (IsAsked("Quest/Tow") && !Scenes::FindObject("Hud/OnFoot/Safe/Near/Unbind")->IsActive())
            return Tie();
        if (const SceneObject* place = Find("ReachPoint"))
            return Walk(place->Position());
        Steer(0.0f, 0.0f);
    }

    // The next quest, or the same one again.
    void Begin()
    {
        const Quest& quest = *quests[next];
        if (!isBegun && !quest.isRepeatable && Quests().IsQuestFinished(quest.questId))
        {
            Log::Info("{} has been done before", quest.questId);
            ++next;
            return;
        }
        if (isBegun && Quests().IsQuestFinished(quest.questId))
        {
            Log::Info("{:.1f}: {} is done", Time::UnscaledNow(), quest.questId);
            ++next;
        }
        else if (isBegun)
            Log::Info("{:.1f}: {} must be tried again", Time::UnscaledNow(), quest.questId);
        if (std::exchange(isBegun, false))
            return;
        if (Player().IsPlayerCarDrive())
            return Leave();
        if (Scenes::FindObject("Hud/Game/Safe/Notices/Phone")->IsActive())
        {
            Click("Hud/Game/Safe/Notices/Phone/PickUp");
            isBegun = Quests().HasQuest();
            return;
        }
        if (Time::Now() > beginOfTask + 25.0) // something is in the way
        {
            beginOfTask = Time::Now();
            Player().TeleportPlayer(quest.StartPosition() + Vector3::Up * 0.3f, {}, true);
        }
        GoNear(quest.StartPosition());
        if (Distance(quest.StartPosition(), Player().GetPlayerPosition()) > 1.9f ||
            !Scenes::FindObject("Hud/Game/Safe/Notices/Offer")->IsActive())
            return;
        Click("Hud/Game/Safe/Notices/Offer/Accept");
        if (quest.needPreparation)
            Click("Screens/Toolbar/Safe/Ready");
        isBegun = Quests().HasQuest();
        if (next < static_cast<size_t>(skipped))
            Quests().CompleteCurrentQuest();
        else if (isBegun && isUnkind)
            unkindEnd.Plan(quest);
    }

    // On foot

    void GoNear(const Vector3& place)
    {
        if (Distance(place, Player().GetPlayerPosition()) < 15.0f || (isHiker && !IsStuckOnFoot(20.0)))
            return Walk(place);
        Log::Info("{:.1f}: takes a short cut of {:.0f} m", Time::UnscaledNow(),
                  Distance(place, Player().GetPlayerPosition()));
        const Vector3 from = (Player().GetPlayerPosition() - place).Flat().Normalised();
        Player().TeleportPlayer(place + from * 8.0f + Vector3::Up * 0.3f, Quaternion::LookRotation(-from), true);
        Bean<ISectorManager>().UpdateActiveSectorsNow();
        Bean<ICameraManager>().ResetCameraToDefaultPosition();
    }

    // A hiker who hasn't moved for so long.
    bool IsStuckOnFoot(double seconds)
    {
        const Vector3 player = Player().GetPlayerPosition();
        if (Distance(player, lastPlace) > 1.0f || Time::Now() > lastLook + 0.5)
        {
            lastPlace = player;
            lastMove = Time::Now();
        }
        lastLook = Time::Now();
        return Time::Now() > lastMove + seconds;
    }

    void Walk(const Vector3& place)
    {
        if (!isHiker && Distance(place.Flat(), Player().GetPlayerPosition().Flat()) > 40.0f)
            return GoNear(place);
        SteerTo(place);
    }

    void SteerTo(const Vector3& place)
    {
        const Vector3 way = (place - Player().GetPlayerPosition()).Flat();
        if (isHiker)
            Bean<IInputManager>().RaiseInputEvent(InputType::Sprint, way.Length() > 10.0f ? 1.0f : 0.0f);
        const Vector3 ahead = Bean<ICameraManager>().GetGameCameraForward().Flat().Normalised();
        Vector3 direction = way.Length() < 0.3f ? Vector3::Zero : way.Normalised();
        if (isHiker && IsStuckOnFoot(1.5) && way.Length() > 1.5f)
        {
            detour = detour > 0.0f ? -100.0f : 100.0f;
            detourEnd = Time::Now() + 2.0;
            lastMove = Time::Now() + 1.5;
        }
        if (Time::Now() < detourEnd)
            direction = Quaternion::Euler(0.0f, detour, 0.0f) * direction;
        Steer(Cross(ahead, direction).y, Dot(ahead, direction));
    }

    // At one of its doors, or at the other when that one can't be reached.
    void GetIn()
    {
        Vector3 car;
        Quaternion rotation;
        if (FindCar(car, rotation) == -1)
            return;
        const float side = std::fmod(Time::Now() - beginOfTask, 16.0) < 8.0 ? -2.0f : 2.0f;
        const Vector3 door = car + rotation * Vector3(side, 0.0f, 0.4f);
        GoNear(door);
        const Vector3 player = Player().GetPlayerPosition().Flat();
        const bool isAtBike = Distance(car.Flat(), player) < 1.2f; // nobody gets so near to a car
        if (isAtBike || Distance(door.Flat(), player) < 1.0f)
            Tap(InputType::Interact);
    }

    // The nearest of the enemies that are marked on the map. False when there are none.
    bool Fight()
    {
        const Vector3 player = Player().GetPlayerPosition();
        const SceneObject* nearest = nullptr;
        for (FractionType fraction : {FractionType::Gangster, FractionType::Undead, FractionType::Civilian})
            for (int id : Bean<INPCManager>().GetNPCIDsByFraction(fraction))
                if (const SceneObject* enemy = Bean<INPCManager>().GetTargetTransform(id);
                    enemy && Bean<INPCManager>().IsNPCAlive(id) &&
                    (Bean<INPCManager>().GetMapIconTypeForNPC(id) == MapIconType::QuestSpawnedEnemyNPC ||
                     IsAsked("Quest/HoldOut")) &&
                    (!nearest || Distance(enemy->Position(), player) < Distance(nearest->Position(), player)))
                    nearest = enemy;
        if (nearest)
            Attack(nearest->Position());
        return nearest;
    }

    bool Collect()
    {
        const SceneObject* item = Find("Notebook");
        if (item)
            Walk(item->Position());
        return item;
    }

    bool FightBoss()
    {
        std::map<int, IBaseNPCPresenter*> bosses;
        Bean<IBossManager>().GetPresenters(bosses);
        if (bosses.empty())
            return false;
        fighter.AttackBoss(*bosses.begin()->second, Reach());
        return true;
    }

    void Attack(const Vector3& place)
    {
        if (Distance(place, Player().GetPlayerPosition()) > 25.0f)
        {
            fighter.Rest();
            GoNear(place);
            thinkAgain = Time::UnscaledNow() + 0.7; // until the view has turned
            return;
        }
        if (Time::Now() > beginOfTask + 40.0) // a brawl between parked cars leads nowhere
        {
            beginOfTask = Time::Now();
            Player().TeleportPlayer(Player().GetPlayerPosition() + Vector3(-6.0f, 0.3f, 0.0f), {}, true);
        }
        fighter.Attack(place, Reach());
    }

    // Of the weapon in hand, in metres.
    float Reach() const
    {
        const std::string& weapon = Player().GetCurrentWeaponName();
        if (weapon == "Weapon/Heavy/FlameThrower")
            return 5.0f;
        if (weapon == "Weapon/Melee/Megacatana")
            return 3.2f;
        if (weapon.empty() || weapon.starts_with("Weapon/Melee"))
            return 1.6f;
        return Time::Now() < beginOfTask + 15.0 ? 12.0f : 3.0f; // something may stand in between
    }

    // Falls and steers from ring to ring, and opens the parachute above the ground.
    void Glide()
    {
        const float height = Player().GetPlayerPosition().y;
        const SceneObject* ring = NextRing(height);
        if (ring && Distance(ring->Position().Flat(), Player().GetPlayerPosition().Flat()) > 3.0f)
            SteerTo(ring->Position());
        else
            Steer(0.0f, 0.0f);
        if (height < 70.0f && height > 20.0f && Player().GetPlayerVelocity().y < -12.0f)
            Tap(InputType::Parachute);
    }

    // The first one below the player.
    static const SceneObject* NextRing(float height)
    {
        for (const auto& scene : Scenes::Loaded())
            for (const auto& object : scene->Roots())
                if (const SceneObject* rings = object->IsActive() ? object->Find("Rings") : nullptr)
                    for (const char* name : {"A", "B", "C", "D", "E", "F"})
                        if (const SceneObject* ring = rings->Find(name);
                            ring && ring->IsActive() && ring->Position().y < height)
                            return ring;
        return nullptr;
    }

    // The quest's car, -1 when there is none.
    static int FindCar(Vector3& position, Quaternion& rotation)
    {
        for (int id = 0; id < 100000; ++id)
            if (Quests().IsIDQuestVehicle(id))
                for (const IVehicleManager* owner : SceneContext::Instance().GetBeans<IVehicleManager>())
                    if (owner->GetVehiclePositionAndRotation(id, position, rotation))
                        return id;
        return -1;
    }

    void Lift()
    {
        Vector3 car;
        Quaternion rotation;
        if (FindCar(car, rotation) != -1)
            Attack(car);
    }

    // A rope to the balloon
    void Tie()
    {
        Vector3 car = Player().GetPlayerPosition();
        Quaternion rotation;
        FindCar(car, rotation);
        car.y = Player().GetPlayerPosition().y;
        GoNear(car);
        if (Scenes::FindObject("Hud/OnFoot/Safe/Near/Bind")->IsActive())
            Tap(InputType::AerostatBind);
    }

    // At the wheel

    void Drive()
    {
        const SceneObject* place = Find("ReachPoint");
        if (!place)
            return Steer(0.0f, 0.0f);
        if (Distance(place->Position().Flat(), Player().GetPlayerPosition().Flat()) > 6.0f)
            return DriveTo(place->Position(), IsAsked("Quest/BeFirst") ? 24.0f : 14.0f);
        if (IsAsked("Quest/GetOut") || IsAsked("Quest/Van/Park"))
            return Leave();
        Brake();
    }

    // The same pedal drives backwards.
    static void Brake()
    {
        const float speed = Dot(Player().GetPlayerVelocity(), Player().GetPlayerTransform().Forward());
        Steer(0.0f, std::abs(speed) < 1.0f ? 0.0f : speed > 0.0f ? -1.0f : 1.0f);
    }

    void Leave()
    {
        Brake();
        if (Player().GetPlayerVelocity().Length() < 1.5f)
            Tap(InputType::Interact);
    }

    void Follow(const SceneObject& arrow)
    {
        const float distance = Distance(arrow.Position(), Player().GetPlayerPosition());
        DriveTo(arrow.Position(), std::clamp((distance - 18.0f) * 0.6f, 0.0f, 20.0f));
    }

    // Along the streets, on their right side. speed in metres a second.
    void DriveTo(const Vector3& goal, float speed)
    {
        ChooseLane();
        const Vector3 player = Player().GetPlayerPosition();
        calculator.CalculatePath(player, goal, algorithm, true, line);
        Vector3 aim = goal;
        for (size_t i = line.size(); i-- > 1;)
        {
            const Vector3 street = (line[i - 1] - line[i]).Flat();
            const float gone = Dot((player - line[i]).Flat(), street.Normalised());
            if (gone + 7.0f > street.Length())
                continue; // turns at the corner
            const float off = std::abs(Cross(street.Normalised(), (player - line[i]).Flat()).y);
            const float ahead = off > 5.0f ? 1.0f : 12.0f; // straight onto the street, between the palms
            aim = line[i] + street.Normalised() * std::clamp(gone + ahead, std::min(3.0f, ahead), street.Length()) +
                  Cross(Vector3::Up, street.Normalised()) * lane;
            const bool bends =
                i > 1 && Dot(street.Normalised(), (line[i - 2] - line[i - 1]).Flat().Normalised()) < 0.8f;
            if (bends)
                speed = std::min(speed, std::sqrt(50.0f + 10.0f * std::max(street.Length() - gone - 12.0f, 0.0f)));
            break;
        }
        if (Distance(player, goal) < 20.0f)
            aim = goal;
        const Vector3 forward = Player().GetPlayerTransform().Forward().Flat().Normalised();
        const Vector3 way = (aim - player).Flat();
        const float side = Cross(forward, way.Normalised()).y;
        const float ahead = Dot(forward, way.Normalised());
        const float now = Player().GetPlayerVelocity().Length();
        if (std::abs(side) > 0.25f || ahead < 0.0f)
            speed = std::min(speed, 7.0f);
        const bool wantsToGo = speed > 1.0f && Quests().IsCarAccelerationAllowed();
        stuckTime = now < 0.7f && wantsToGo ? stuckTime + Time::Delta() : std::max(0.0f, stuckTime - Time::Delta());
        if (stuckTime > 1.5f)
            backUntil = Time::Now() + 1.6;
        if (Time::Now() < backUntil)
            return Steer(side > 0.0f ? -1.0f : 1.0f, -1.0f);
        Steer(ahead < 0.0f ? (side > 0.0f ? 1.0f : -1.0f) : std::clamp(side * 2.5f, -1.0f, 1.0f), now > speed + 3.0f
                                                                                                      ? -1.0f
                                                                                                  : now > speed ? 0.0f
                                                                                                                : 1.0f);
    }

    // Changes to the other one for a while when something is in the way.
    void ChooseLane()
    {
        if (Time::Now() < changeLaneAgain)
            return;
        const Vector3 forward = Player().GetPlayerTransform().Forward().Flat().Normalised();
        RaycastHit obstacle;
        if (Physics::Raycast(Player().GetPlayerPosition() + Vector3::Up * 0.7f + forward * 2.8f, forward, 14.0f,
                             obstacle, LayerMask{~0u}))
            lane = -lane;
        else if (lane < 0.0f)
            lane = -lane;
        else
            return;
        changeLaneAgain = Time::Now() + 1.5;
    }

    static void Steer(float side, float ahead)
    {
        Bean<IInputManager>().RaiseInputEvent(InputType::HorizontalMove, side);
        Bean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, ahead);
    }

    void Tap(InputType type)
    {
        Steer(0.0f, 0.0f);
        Bean<IInputManager>().RaiseInputEvent(type, 1.0f);
        Bean<IInputManager>().RaiseInputEvent(type, 0.0f);
        thinkAgain = Time::UnscaledNow() + 1.5;
    }

    // Set by designers
    std::vector<Quest*> quests; // played in this order
    int skipped = 0;            // so many of them are done as soon as they are begun
    bool isUnkind = false;      // ends each once before it plays it properly
    bool isHiker = false;       // goes long ways itself
    float beginning = 5.0f;     // seconds of real time; 5 for the loading screen
    bool isRestless = false;    // opens other screens all the time

    bool isElsewhere = false;
    double nextLook = 0.0;

    size_t next = 0;
    bool wasPaused = false;
    Vector3 lastPlace;
    double lastMove = 0.0;
    double lastLook = 0.0;
    float detour = 0.0f; // degrees
    double detourEnd = 0.0;
    bool isBegun = false;
    std::string lastState;
    double thinkAgain = 0.0; // real time
    double backUntil = 0.0;
    double beginOfTask = 0.0;
    float stuckTime = 0.0f;
    float lane = 1.9f; // metres to the right of the middle of the street
    double changeLaneAgain = 0.0;

    GpsMap& map = Assets::Get<GpsMap>("City/GpsMap");
    GpsCalculator calculator{map};
    AlgorithmAStar algorithm{map};
    std::vector<Vector3> line; // from the goal to the player
    Fighter fighter;
    UnkindEnd unkindEnd;
};
const ComponentClass<QuestPlayer> componentClass{"QuestPlayer"};
}
