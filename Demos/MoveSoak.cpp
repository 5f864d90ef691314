// The fickle player of the demo "MoveSoak".

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Demos/Answers.h"
#include "Demos/Bean.h"
#include "Demos/NewPlayer.h"
#include "Engine/Input/Input.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActor.h"
#include "Mission/Player/IPlayerManager.h"

#include <array>
#include <set>
#include <utility>

namespace
{
// Starts the game, and changes the way to move at random: by buttons, hits, deaths and sudden places. Every few seconds
// the player stops all that, and must be able to walk.
class FicklePlayer final : public Component
{
public:
    void Describe(Fields& fields) override
    {
        fields("start", start)("secondsBetweenWalks", secondsBetweenWalks)("abilities", abilities);
        fields("walk", walk)("places", places);
    }

    void Created() override
    {
        Scenes::Keep(Object());
        LeaveOutTutorial();
        Scenes::Load("Start");
        nextWalk = start + secondsBetweenWalks;
    }

    void Frame() override
    {
        player = SceneContext::Find<IPlayerManager>();
        if (Time::UnscaledNow() < start || !player)
            return;
        for (const std::string& ability : abilities)
            if (auto& slots = Bean<ISlotsManager>(); !slots.IsItemEquipped(ability))
                slots.EquipItem(ability);

        NoteMode();
        LetGo();
        if (!player->IsAlive())
            return WaitForDoctor();
        deathTime = 0.0;
        if (AnswerGame())
            return;
        if (isWalking)
            Walk();
        else if (Time::UnscaledNow() >= nextWalk)
            StartWalk();
        else if (Time::UnscaledNow() >= nextAct)
            Act();
    }

private:
    static constexpr std::array Buttons{InputType::Interact, InputType::Parachute, InputType::SelfieStick,
                                        InputType::DoSelfie, InputType::Ability1,  InputType::Ability2,
                                        InputType::Ability3, InputType::Jump,      InputType::Shoot,
                                        InputType::Dive,     InputType::Aim,       InputType::ChangeWeapon};
    static constexpr std::array Keys{"W", "A", "S", "D", "Space", "Left Shift"};
    static constexpr double WalkLimit = 20.0; // seconds
    static constexpr float WalkLength = 2.0f; // metres
    static constexpr double SecondsInDirection = 3.0;

    void NoteMode()
    {
        const auto& actor = dynamic_cast<Component&>(*Bean<ICurrentActorProcessor>().GetCurrentActor());
        if (mode == actor.Class().Name())
            return;
        mode = actor.Class().Name();
        if (seenModes.insert(mode).second)
            Log::Info("{:.1f}: first {}", Time::UnscaledNow(), mode);
    }

    // Buttons

    void Press(InputType button)
    {
        if (pressed != InputType::None)
            return;
        pressed = button;
        letGoTime = Time::UnscaledNow() + 0.1;
        Bean<IInputManager>().RaiseInputEvent(button, 1.0f);
    }

    void LetGo()
    {
        if (pressed != InputType::None && Time::UnscaledNow() >= letGoTime)
            Bean<IInputManager>().RaiseInputEvent(std::exchange(pressed, InputType::None), 0.0f);
    }

    static void ReleaseKeys()
    {
        for (const char* key : Keys)
            Input::ReleaseKey(key);
    }

    // Play

    void Act()
    {
        nextAct = Time::UnscaledNow() + Random::Range(0.05f, 1.2f);
        const float choice = Random::Value();
        if (choice < 0.5f)
            Press(Buttons[Random::Range(0, static_cast<int>(Buttons.size()))]);
        else if (choice < 0.8f)
        {
            const char* key = Keys[Random::Range(0, static_cast<int>(Keys.size()))];
            Random::Value() < 0.7f ? Input::PressKey(key) : Input::ReleaseKey(key);
        }
        else if (choice < 0.9f)
            GoTo(*places[Random::Range(0, static_cast<int>(places.size()))]);
        else if (choice < 0.98f)
            GetHit();
        else
            player->CallDie();
    }

    void GoTo(const SceneObject& place) { player->TeleportPlayer(place.Position(), place.Rotation(), true); }

    void GetHit()
    {
        const Vector3 position = player->GetPlayerPosition() + Vector3::Up;
        const int id = player->GetPlayerID();
        if (Random::Value() < 0.5f)
            player->Hit({.ownerId = id,
                         .otherId = -1,
                         .damage = 5.0f,
                         .damageType = DamageType::Bullet,
                         .hitPos = position,
                         .hitDir = Vector3::Forward});
        else
            Bean<ICurrentActorProcessor>().PlayerExplode(Vector3::Up, DamageType::Fire, 5.0f,
                                                         ForceMode::VelocityChange);
    }

    void WaitForDoctor()
    {
        if (deathTime == 0.0)
            deathTime = Time::UnscaledNow();
        if (Time::UnscaledNow() < deathTime + 2.0)
            return;
        player->Resurrect();
        if (isWalking)
            StartWalk();
    }

    // The walk

    void StartWalk()
    {
        isWalking = true;
        isOnFoot = false;
        walkStart = nextLeave = Time::UnscaledNow();
        ReleaseKeys();
        GoTo(*walk);
    }

    void Walk()
    {
        if (Time::UnscaledNow() > walkStart + WalkLimit)
        {
            const Vector3 position = player->GetPlayerPosition();
            Log::Error("{:.1f}: cannot walk: {} at {:.1f} {:.1f} {:.1f}, time scale {}", Time::UnscaledNow(), mode,
                       position.x, position.y, position.z, Time::Scale());
            return EndWalk();
        }
        const bool wasOnFoot = std::exchange(isOnFoot, mode == "DefaultPlayerActor");
        if (!isOnFoot)
            return Leave();
        if (!wasOnFoot)
        {
            GoTo(*walk); // some modes refuse to go
            walkFrom = player->GetPlayerPosition();
            direction = 0;
            nextDirection = Time::UnscaledNow();
        }
        if (Time::UnscaledNow() >= nextDirection) // a car that he has left may stand in his way
        {
            nextDirection += SecondsInDirection;
            ReleaseKeys();
            Input::PressKey(Keys[direction++ % 4]);
        }
        if ((player->GetPlayerPosition() - walkFrom).Flat().Length() >= WalkLength)
        {
            CompareBody();
            EndWalk();
        }
    }

    // No mode leaves anything in the hand or on the back. Weapons and effects come and go.
    void CompareBody()
    {
        std::set<std::string> parts;
        AddParts(player->GetPlayerTransform(), parts);
        for (const std::string& part : parts)
            if (!body.empty() && !body.contains(part))
                Log::Error("{:.1f}: {} is left on the body", Time::UnscaledNow(), part);
        body = std::move(parts);
    }

    static void AddParts(const SceneObject& object, std::set<std::string>& parts)
    {
        for (const auto& child : object.Children())
            if (child->IsActive() && !child->Get<WeaponModelHelper>() && !child->Name().starts_with("Effect"))
            {
                parts.insert(child->Name());
                AddParts(*child, parts);
            }
    }

    // As a player would: by the button that began it.
    void Leave()
    {
        ReleaseKeys();
        if (Time::UnscaledNow() < nextLeave)
            return;
        nextLeave = Time::UnscaledNow() + 1.5;
        if (mode == "FlyPlayerActor")
            Press(InputType::Ability3);
        else if (mode == "SelfieStickPlayerActor")
            Press(InputType::SelfieStick);
        else if (mode == "WallClimbPlayerActor")
            Press(InputType::Jump);
        else
            Press(InputType::Interact);
    }

    void EndWalk()
    {
        isWalking = false;
        ReleaseKeys();
        ++walkCount;
        nextWalk = Time::UnscaledNow() + secondsBetweenWalks;
        Log::Info("{:.1f}: walk {} took {:.1f} s", Time::UnscaledNow(), walkCount, Time::UnscaledNow() - walkStart);
    }

    float start = 5.0f;
    float secondsBetweenWalks = 8.0f;
    std::vector<std::string> abilities;
    Ref<SceneObject> walk; // open ground
    std::vector<Ref<SceneObject>> places;

    IPlayerManager* player = nullptr;
    std::string mode;
    std::set<std::string> seenModes;
    InputType pressed = InputType::None;
    double letGoTime = 0.0;
    double nextAct = 0.0;
    double deathTime = 0.0;

    double nextWalk = 0.0;
    bool isWalking = false;
    bool isOnFoot = false;
    double walkStart = 0.0;
    double nextLeave = 0.0;
    Vector3 walkFrom;
    int direction = 0; // which of the keys
    double nextDirection = 0.0;
    int walkCount = 0;
    std::set<std::string> body; // what it wore and held at the last walk
};
const ComponentClass<FicklePlayer> componentClass{"FicklePlayer"};
}
