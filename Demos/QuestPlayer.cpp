// Plays quests: goes where the signs lead, drives, fights, collects and answers.

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Common/Map/MapIconType.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Demos/Answers.h"
#include "Demos/Bean.h"
#include "Demos/Fighter.h"
#include "Demos/Traveller.h"
#include "Demos/UnkindEnd.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Text.h"
#include "Engine/Log/Log.h"
#include "Engine/Maths/Random.h"
#include "Engine/Navigation/NavMesh.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Engine/World.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/ParachuteActor/IParachutePlayerActor.h"
#include "Mission/Boss/IBossManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/QuestManager/Quest.h"
#include "Mission/Vehicle/IVehicleManager.h"

#include <fmt/format.h>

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
        fields("isRestless", isRestless)("isBeginner", isBeginner)("speed", speed)("next", successor);
    }

    void Started() override
    {
        if (isBeginner)
            traveller.BeABeginner();
    }

    void Frame() override
    {
        if (!SceneContext::Find<IQuestManager>() || Time::UnscaledNow() < beginning)
            return;
        if (next == quests.size())
            return End();
        Tell();
        if (LookElsewhere())
            return fighter.Rest();
        if (unkindEnd.Update())
            return fighter.Rest();
        if (const bool isPaused = Time::Scale() == 0.0f; isPaused != std::exchange(wasPaused, isPaused) && isPaused)
        {
            pauseBegin = Time::UnscaledNow();
            thinkAgain = std::max(thinkAgain, pauseBegin + 1.2);
        }
        if (Time::UnscaledNow() < thinkAgain)
            return;
        if (AnswerGame())
            thinkAgain = Time::UnscaledNow() + 1.0;
        else if (wasPaused && Time::UnscaledNow() > pauseBegin + 20.0)
            LeaveMenu(); // he ran into a metro station, and its map is open
        else if (Time::Scale() > 0.0f && Player().IsAlive())
            Play();
    }

private:
    // Without a successor the play is over, a moment later for what follows the last quest.
    void End()
    {
        SetEnabled(false);
        if (successor)
            successor->SetActive(true);
        else
            CallLaterUnscaled(10.0f, &QuestPlayer::Quit);
    }
    void Quit() { World::Quit(); }

    // Opens another screen now and then, also in the middle of a dialog, and comes back.
    bool LookElsewhere()
    {
        if (!isRestless || Time::UnscaledNow() < nextLook)
            return isElsewhere;
        if (isElsewhere && DeclineOffer())
            return true; // such as one to stay alive, which takes no answer at once
        isElsewhere = !isElsewhere;
        nextLook = Time::UnscaledNow() + (isElsewhere ? 0.5 : Random::Range(0.3f, 9.0f));
        constexpr GlobalView Screens[] = {GlobalView::Menu, GlobalView::Map, GlobalView::Shop};
        if (isElsewhere)
            Bean<ICanvasManager>().OpenGlobalView(Screens[Random::Range(0, 3)]);
        else
            LeaveMenu();
        return true;
    }

    // As a player must, he first deals with what covers the menu, such as the daily reward.
    static void LeaveMenu()
    {
        GlobalContext::Instance().GetBean<IPanelManager>().CloseOpenedPopup(); // the mission has one of its own
        Bean<ICanvasManager>().OpenSceneView();
    }

    static IPlayerManager& Player() { return Bean<IPlayerManager>(); }
    static IQuestManager& Quests() { return Bean<IQuestManager>(); }

    static void Click(std::string_view control) { Scenes::FindObject(control)->Get<Button>()->Click(); }

    void Tell()
    {
        const auto* words = Scenes::FindObject("Hud/Game/Safe/Centre/Task/Words");
        std::string state = Quests().HasQuest() ? "plays: " + words->Get<Text>()->GetText() : "has no quest";
        const float left = std::exchange(timeLeft, 0.0f);
        Quests().GetQuestTimer(timeLeft);
        if (state == lastState)
            return;
        Log::Info("{:.1f}: {}{}", Time::UnscaledNow(), state, left > 0.0f ? fmt::format(", {:.0f} s left", left) : "");
        if (isBeginner)
            thinkAgain = Time::UnscaledNow() + 1.0; // reads it first
        lastState = std::move(state);
        beginOfTask = Time::Now();
        fighter.Rest(); // the next weapon wants to be triggered anew
        Bean<IInputManager>().RaiseInputEvent(InputType::Ability1, 0.0f);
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
        {
            if (!isHiker)
                Player().HealPlayer(Player().GetPlayerMaxHP());
            else if (Bean<IStorageManager>().IsItemBought("Item/SmallMedkit")) // else the shop would open
                Bean<IInputManager>().RaiseInputEvent(InputType::UseMedKit, 1.0f);
        }
        if (!Quests().HasQuest())
        {
            if (Bean<ITutorialManager>().IsTutorialActive())
                return Player().IsPlayerCarDrive() ? Traveller::Brake() : void();
            return Begin();
        }
        const bool isDriving = Player().IsPlayerCarDrive();
        const SceneObject* redArrow = Find("RedArrow");
        if (isDriving && redArrow && !Find("ReachPoint"))
            return IsAsked("Quest/Escape") ? Escape() : Follow(*redArrow);
        if (isDriving && Find("GreenArrow")) // the wrong one
            return Leave();
        if (isDriving)
            return Drive();
        if (Find("GreenArrow") || IsAsked("Quest/Taxi/Take"))
            return GetIn();
        if (redArrow)
            return IsAsked("Quest/StopVan") ? fighter.Attack(redArrow->Position(), 40.0f) // it comes by
                                            : Attack(redArrow->Position());
        if (IsAsked("Quest/Fort/HoldOut") && Time::Now() > beginOfTask + 30.0)
            return Player().CallDie(); // else it would never end
        if (IsAsked("Quest/Rings") || (IsAsked("Quest/Sky/Land") && Player().GetPlayerPosition().y > 1.0f))
            return Glide();
        if (const SceneObject* home = Find("ReachPoint"); home && IsGoingHome())
            return GlideHome(home->Position());
        if (FightBoss() || Fight())
            return;
        fighter.Rest();
        if (Collect())
            return;
        if (IsAsked("Quest/ShootBalloon"))
            return Lift();
        if (IsAsked("Quest/Tow") && !Scenes::FindObject("Hud/OnFoot/Safe/Near/Unbind")->IsActive())
            return Tie();
        if (const SceneObject* place = Find("ReachPoint"))
            return Walk(place->Position());
        Traveller::Steer(0.0f, 0.0f);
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
            triesInVain = 0;
        }
        else if (isBegun)
        {
            Log::Info("{:.1f}: {} must be tried again", Time::UnscaledNow(), quest.questId);
            if (isHiker && ++failures % 3 == 0)
                Log::Info("{} is too hard for now", quests[next++]->questId);
            // He fights only whom quests mark, so an armed citizen with a grudge could spoil every try.
            if (!isHiker && ++triesInVain == 4)
                Bean<INPCManager>().RemoveAllNotQuestActorNPC();
        }
        if (std::exchange(isBegun, false))
            return;
        if (Player().IsPlayerCarDrive())
            return Leave();
        if (Scenes::FindObject("Hud/Game/Safe/Notices/Phone")->IsActiveInHierarchy())
        {
            Click("Hud/Game/Safe/Notices/Phone/PickUp");
            isBegun = Quests().HasQuest();
            return;
        }
        if (!isHiker && Time::Now() > beginOfTask + 25.0) // something is in the way
        {
            beginOfTask = Time::Now();
            Player().TeleportPlayer(quest.StartPosition() + Vector3::Up * 0.3f, {}, true);
        }
        GoNear(quest.StartPosition());
        if (Distance(quest.StartPosition(), Player().GetPlayerPosition()) > 1.9f)
            return;
        if (!Scenes::FindObject("Hud/Game/Safe/Notices/Offer")->IsActiveInHierarchy())
        {
            waitingTime += Time::Delta();
            if (isHiker && waitingTime > 10.0f)
                Log::Info("{} is not offered yet", quests[next++]->questId);
            return;
        }
        waitingTime = 0.0f;
        if (isUnkind && next >= static_cast<size_t>(skipped))
            unkindEnd.Plan(quest);
        Click("Hud/Game/Safe/Notices/Offer/Accept");
        if (quest.needPreparation)
            Click("Screens/Toolbar/Safe/Ready");
        isBegun = Quests().HasQuest() || Quests().IsQuestFinished(quest.questId); // a journey ends at once
        if (next < static_cast<size_t>(skipped))
            Quests().CompleteCurrentQuest();
    }

    // On foot

    void GoNear(const Vector3& place)
    {
        if (!TakeShortCut(place))
            Walk(place);
    }

    // Over long ways, and for hikers who are stuck.
    bool TakeShortCut(const Vector3& place)
    {
        if (Distance(place, Player().GetPlayerPosition()) < 15.0f || (isHiker && !traveller.IsStuckOnFoot(20.0)))
            return false;
        Log::Info("{:.1f}: takes a short cut of {:.0f} m", Time::UnscaledNow(),
                  Distance(place, Player().GetPlayerPosition()));
        const Vector3 from = (Player().GetPlayerPosition() - place).Flat().Normalised();
        const Vector3 outside = NavMesh::MoveAlong(place, place + from * 8.0f); // of the houses there
        Player().TeleportPlayer(outside + Vector3::Up * 0.3f, Quaternion::LookRotation(-from), true);
        return true;
    }

    void Walk(const Vector3& place)
    {
        if (!isHiker && Distance(place.Flat(), Player().GetPlayerPosition().Flat()) > 40.0f)
            return GoNear(place);
        traveller.Hike(place);
    }

    // At one of its doors, or at the other when that one can't be reached.
    void GetIn()
    {
        Vector3 car;
        Quaternion rotation;
        if (FindCar(car, rotation) == -1)
            return;
        if (!TakeShortCut(Traveller::DoorOf(car, rotation)) && traveller.GetIn(car, rotation))
            thinkAgain = Time::UnscaledNow() + 3.0; // until the quest knows it, too; else he takes it for the wrong one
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
                     IsAsked("Quest/HoldOut") || IsAsked("Quest/Fort/HoldOut")) &&
                    (!nearest || Distance(enemy->Position(), player) < Distance(nearest->Position(), player)))
                    nearest = enemy;
        if (nearest)
            Attack(nearest->Position());
        return nearest;
    }

    bool Collect()
    {
        const SceneObject* item = Find("NotebookPickup");
        if (!item)
            item = Find("RoundsPickup");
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
        if (Distance(place, Player().GetPlayerPosition()) > std::max(25.0f, Reach()))
        {
            fighter.Rest();
            GoNear(place);
            thinkAgain = Time::UnscaledNow() + 0.7; // until the view has turned
            return;
        }
        if (Time::Now() > beginOfTask + 40.0) // a brawl between parked cars leads nowhere, nor does one from the water
        {
            beginOfTask = Time::Now();
            const Vector3 room = NavMesh::MoveAlong(place, place + Vector3::Right * 6.0f);
            Player().TeleportPlayer(room + Vector3::Up * 0.3f, {}, true);
        }
        const bool isKicking = IsAsked("Quest/Foot/Kick") && Distance(place, Player().GetPlayerPosition()) < 1.6f;
        Bean<IInputManager>().RaiseInputEvent(InputType::Ability1, isKicking ? 1.0f : 0.0f);
        if (isKicking)
            return Traveller::Steer(0.0f, 0.0f);
        fighter.Attack(place, Reach());
    }

    // Of the weapon in hand, in metres.
    float Reach() const
    {
        const std::string& weapon = Player().GetCurrentWeaponName();
        if (weapon == "Weapon/Rifle/AAW1" && Time::Now() < beginOfTask + 12.0) // then they have hidden
            return 90.0f;
        if (weapon == "Weapon/Heavy/FlameThrower" || weapon == "Weapon/Heavy/DanceGun")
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
        if (!ring)
            ring = Find("Landing");
        if (ring && Distance(ring->Position().Flat(), Player().GetPlayerPosition().Flat()) > 3.0f)
            traveller.GoStraight(ring->Position());
        else
            Traveller::Steer(0.0f, 0.0f);
        if (height < 70.0f && height > 20.0f && Player().GetPlayerVelocity().y < -12.0f)
            Tap(InputType::Parachute);
    }

    // From those on the lookout, who needn't be fought.
    static bool IsGoingHome() { return IsAsked("Quest/Card/Jump") || IsAsked("Quest/Card/Bring"); }

    // Off the lookout, level above the beach, and down in a dive when the place is near.
    void GlideHome(const Vector3& place)
    {
        const Vector3 way = (place - Player().GetPlayerPosition()).Flat();
        const float height = Player().GetPlayerPosition().y - place.y;
        if (height < 2.0f)
            return Walk(place);
        if (Bean<ICurrentActorProcessor>().GetCurrentActor() != &Bean<IParachutePlayerActor>())
        {
            const SceneObject* ring = Find("SkyRing"); // at the end of the board
            traveller.GoStraight(ring && height > 46.0f ? ring->Position() : place);
            return Player().GetPlayerVelocity().Length() > 15.0f ? Tap(InputType::Parachute) : void();
        }
        const Vector3 heading = Player().GetPlayerTransform().Forward();
        const Vector3 right = Bean<ICameraManager>().GetGameCameraRotation() * Vector3::Right;
        const float turn = Cross(heading, way.Normalised()).y * Sign(Cross(heading, right).y);
        Traveller::Steer(std::clamp(turn * 2.0f, -1.0f, 1.0f), way.Length() < height ? 1.0f : 0.0f);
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
            return IsAsked("Quest/Fight") ? Leave() : Traveller::Steer(0.0f, 0.0f);
        if (IsAsked("Quest/Hack/Task") &&
            Distance(place->Position().Flat(), Player().GetPlayerPosition().Flat()) < 45.0f)
            return Leave(); // up the lookout on foot
        if (Distance(place->Position().Flat(), Player().GetPlayerPosition().Flat()) > 6.0f)
            return traveller.DriveTo(place->Position(), IsAsked("Quest/BeFirst") && !isBeginner ? 24.0f : speed);
        if (IsAsked("Quest/GetOut") || IsAsked("Quest/Van/Park"))
            return Leave();
        Traveller::Brake();
    }

    void Leave()
    {
        Traveller::Brake();
        if (Player().GetPlayerVelocity().Length() < 1.5f)
            Tap(InputType::Interact);
    }

    // Round the city, as long as it takes.
    void Escape()
    {
        constexpr Vector3 corners[] = {{205, 0, 38}, {210, 0, -135}, {-145, 0, -140}, {-150, 0, 35}};
        if (Distance(corners[corner].Flat(), Player().GetPlayerPosition().Flat()) < 20.0f)
            corner = (corner + 1) % std::size(corners);
        traveller.DriveTo(corners[corner], 30.0f);
    }

    void Follow(const SceneObject& arrow)
    {
        const float distance = Distance(arrow.Position(), Player().GetPlayerPosition());
        traveller.DriveTo(arrow.Position(), std::clamp((distance - 18.0f) * 0.6f, 0.0f, 20.0f));
    }

    void Tap(InputType type)
    {
        Traveller::Tap(type);
        thinkAgain = Time::UnscaledNow() + 1.5;
    }

    // Set by designers
    std::vector<Quest*> quests; // played in this order
    int skipped = 0;            // so many of them are done as soon as they are begun
    bool isUnkind = false;      // ends each once before it plays it properly
    bool isHiker = false;       // goes long ways itself, and has only what heals everybody
    float beginning = 5.0f;     // seconds of real time; 5 for the loading screen
    bool isBeginner = false;    // at the wheel
    float speed = 14.0f;        // at the wheel, in metres a second
    bool isRestless = false;    // opens other screens all the time
    Ref<SceneObject> successor; // is switched on when all quests are done

    bool isElsewhere = false;
    double nextLook = 0.0;

    size_t next = 0;
    int failures = 0;
    int triesInVain = 0; // at this quest
    float waitingTime = 0.0f;
    bool wasPaused = false;
    double pauseBegin = 0.0; // real time
    bool isBegun = false;
    std::string lastState;
    float timeLeft = 0.0f;   // of the quest's clock, in seconds
    double thinkAgain = 0.0; // real time
    double beginOfTask = 0.0;
    size_t corner = 0; // of the way on which he escapes
    Traveller traveller;
    Fighter fighter;
    UnkindEnd unkindEnd;
};
const ComponentClass<QuestPlayer> componentClass{"QuestPlayer"};
}
