#include "Demos/Traveller.h"

#include "Common/Input/IInputManager.h"
#include "Demos/Bean.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Picture/Sprite.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/Vehicle/Tank/TankPlayerActor/ITankPlayerActor.h"

#include <algorithm>
#include <cmath>

namespace
{
IPlayerManager& Body()
{
    return Bean<IPlayerManager>();
}

bool IsTravellerInTank()
{
    return dynamic_cast<const ITankPlayerActor*>(Bean<ICurrentActorProcessor>().GetCurrentActor());
}

// On foot and in a tank the stick says where to go, seen from the camera.
void PointStick(const Vector3& direction)
{
    const Vector3 ahead = Bean<ICameraManager>().GetGameCameraForward().Flat().Normalised();
    Traveller::Steer(Cross(ahead, direction).y, Dot(ahead, direction));
}

void WorkWheelAndPedal(float wheel, float pedal)
{
    if (!IsTravellerInTank())
        return Traveller::Steer(wheel, pedal);
    const float side = pedal < 0.0f ? 0.6f * wheel : wheel; // it backs up only to what lies well behind it
    const Vector3 nose = Body().GetPlayerTransform().Forward().Flat().Normalised();
    PointStick(Cross(Vector3::Up, nose) * side + nose * (pedal * std::sqrt(1.0f - side * side)));
}
}

void Traveller::Steer(float side, float ahead)
{
    auto& input = Bean<IInputManager>();
    input.RaiseInputEvent(InputType::HorizontalMove, side);
    input.RaiseInputEvent(InputType::VerticalMove, ahead);
}

void Traveller::Tap(InputType type)
{
    Steer(0.0f, 0.0f);
    auto& input = Bean<IInputManager>();
    input.RaiseInputEvent(type, 1.0f);
    input.RaiseInputEvent(type, 0.0f);
}

// On foot

void Traveller::GoStraight(const Vector3& place)
{
    const Vector3 way = (place - Body().GetPlayerPosition()).Flat();
    Vector3 direction = way.Length() < 0.3f ? Vector3::Zero : way.Normalised();
    if (Time::Now() < detourEnd)
        direction = Quaternion::Euler(0.0f, detour, 0.0f) * direction;
    PointStick(direction);
}

void Traveller::Hike(const Vector3& place)
{
    const float distance = Distance(place.Flat(), Body().GetPlayerPosition().Flat());
    const bool isBelow = distance < 1.5f && place.y > Body().GetPlayerPosition().y + 0.3f; // the ledge where it lies
    if (IsStuckOnFoot(1.5) && !isBelow)
    {
        detour = detour > 0.0f ? -100.0f : 100.0f;
        detourEnd = Time::Now() + 1.0;
        lastMove = Time::Now() + 1.5;
    }
    const Vector3 corner = Distance(place, Body().GetPlayerPosition()) > 3.0f ? NextCorner(place) : place;
    GoStraight(corner);
    const Vector3 view = Bean<ICameraManager>().GetGameCameraForward();
    auto& input = Bean<IInputManager>();
    input.RaiseInputEvent(InputType::Jump,
                          isBelow && IsStuckOnFoot(1.5) && std::fmod(Time::Now(), 1.0) < 0.3 ? 1.0f : 0.0f);
    const bool isAhead = Angle(view.Flat(), (corner - Body().GetPlayerPosition()).Flat()) < 30.0f; // sprints lead there
    input.RaiseInputEvent(InputType::Sprint, isAhead && distance > 10.0f ? 1.0f : 0.0f);
}

// Of the way over the ground; the place itself where there is none, as in the water.
Vector3 Traveller::NextCorner(const Vector3& place)
{
    const Vector3 player = Body().GetPlayerPosition();
    if (!path.IsPending() && (Distance(place, pathGoal) > 1.0f || Time::Now() > planTime + 2.0))
    {
        pathGoal = place;
        planTime = Time::Now();
        path.Start(player, place);
    }
    const auto& corners = path.Corners();
    float nearest = 3.0f; // metres from the way
    Vector3 next = place;
    for (size_t i = 1; i < corners.size(); ++i)
    {
        const Vector3 piece = (corners[i] - corners[i - 1]).Flat();
        const float gone = std::clamp(Dot((player - corners[i - 1]).Flat(), piece.Normalised()), 0.0f, piece.Length());
        const float off = Distance((corners[i - 1] + piece.Normalised() * gone).Flat(), player.Flat());
        if (off > nearest || piece.Length() - gone < 0.6f)
            continue;
        nearest = off;
        next = corners[i];
    }
    return next;
}

bool Traveller::IsStuckOnFoot(double seconds)
{
    const Vector3 player = Body().GetPlayerPosition();
    if (Distance(player, lastPlace) > 1.0f || Time::Now() > lastLook + 0.5)
    {
        lastPlace = player;
        lastMove = Time::Now();
    }
    lastLook = Time::Now();
    return Time::Now() > lastMove + seconds;
}

Vector3 Traveller::DoorOf(const Vector3& car, const Quaternion& rotation)
{
    const float side = std::fmod(Time::Now(), 16.0) < 8.0 ? -2.0f : 2.0f;
    return car + rotation * Vector3(side, 0.0f, 0.4f);
}

bool Traveller::GetIn(const Vector3& car, const Quaternion& rotation)
{
    if (IsOffered(car))
    {
        Tap(InputType::Interact);
        return true;
    }
    const Vector3 door = DoorOf(car, rotation);
    if (Distance(door.Flat(), Body().GetPlayerPosition().Flat()) < 0.7f)
        GoStraight(car);
    else
        Hike(door);
    return false;
}

bool Traveller::IsOffered(const Vector3& car) const
{
    const SceneObject* icon = Scenes::FindObject("Hud/OnFoot/Safe/Near/Enter/Icon");
    const Vector3 way = (car - Body().GetPlayerPosition()).Flat();
    return icon->IsActiveInHierarchy() && icon->Get<SpriteImage>()->GetSprite() == &carIcon && way.Length() < 2.8f &&
           Angle(Body().GetPlayerTransform().Forward().Flat(), way) < 50.0f; // it may be about another one
}

// At the wheel

void Traveller::DriveTo(const Vector3& goal, float speed)
{
    const Vector3 player = Body().GetPlayerPosition();
    const bool isInCanyon = Bean<ILoadSceneManager>().IsLocationSceneLoaded("ExternalLocation0");
    Roads& roads = isInCanyon ? canyon : city;
    roads.calculator.CalculatePath(player, goal, roads.algorithm, true, line);
    const float now = Dot(Body().GetPlayerVelocity(), Body().GetPlayerTransform().Forward());
    Vector3 aim = goal;
    for (size_t i = line.size(); i-- > 1;)
    {
        const Vector3 street = (line[i - 1] - line[i]).Flat();
        const float gone = Dot((player - line[i]).Flat(), street.Normalised());
        if (gone + 7.0f > street.Length())
            continue; // turns at the corner
        ChooseLane(line[i] + street.Normalised() * (gone + 2.6f), street.Normalised());
        const float off = std::abs(Cross(street.Normalised(), (player - line[i]).Flat()).y);
        const float ahead =
            off > 5.0f ? 1.0f : std::max(isBeginner ? 20.0f : 12.0f, 1.2f * now); // straight onto the street
        const float next = std::max(gone + ahead, std::min(3.0f, ahead));
        aim = line[i] + street.Normalised() * std::min(next, street.Length()) + // which may be shorter than that
              Cross(Vector3::Up, street.Normalised()) * lane;
        const bool bends = i > 1 && Dot(street.Normalised(), (line[i - 2] - line[i - 1]).Flat().Normalised()) < 0.8f;
        const float brakesAt = isBeginner ? 4.0f : 12.0f; // metres before the corner
        if (bends && isBeginner && street.Length() - gone < 15.0f)
            MissCorner(line[i - 1], street.Normalised());
        if (bends)
            speed = std::min(speed, std::sqrt(50.0f + 10.0f * std::max(street.Length() - gone - brakesAt, 0.0f)));
        break;
    }
    if (Distance(player, goal) < 20.0f)
        aim = goal;
    else if (Time::Now() < lostUntil)
        aim = player + lostWay * 12.0f;
    const Vector3 forward = Body().GetPlayerTransform().Forward().Flat().Normalised();
    const Vector3 way = (aim - player).Flat();
    const float side = Cross(forward, way.Normalised()).y;
    const float ahead = Dot(forward, way.Normalised());
    if (std::abs(side) > 0.25f || ahead < 0.0f)
        speed = std::min(speed, 7.0f);
    const bool wantsToGo = speed > 1.0f && Time::Now() >= backUntil && Bean<IQuestManager>().IsCarAccelerationAllowed();
    stuckTime =
        std::abs(now) < 0.7f && wantsToGo ? stuckTime + Time::Delta() : std::max(0.0f, stuckTime - Time::Delta());
    if (stuckTime > 1.5f)
        backUntil = Time::Now() + Random::Range(1.0f, 2.5f); // never the same way twice
    if (Time::Now() < backUntil)
        return WorkWheelAndPedal(side > 0.0f ? -1.0f : 1.0f, -1.0f);
    const float wheel = ahead < 0.0f ? (side > 0.0f ? 1.0f : -1.0f) : std::clamp(side * 2.5f, -1.0f, 1.0f);
    const float brakesFrom = IsTravellerInTank() ? speed : speed + 3.0f; // a tank that is steered speeds up
    const float pedal = now > brakesFrom ? -1.0f : now > speed ? 0.0f : 1.0f;
    isBeginner ? PressButtons(wheel, pedal) : WorkWheelAndPedal(wheel, pedal);
}

// One in eight: he drives straight on, and needs a while to notice.
void Traveller::MissCorner(const Vector3& corner, const Vector3& way)
{
    if (Distance(corner, lastCorner) < 5.0f)
        return;
    lastCorner = corner;
    if (Random::Range(0, 8) > 0)
        return;
    lostUntil = Time::Now() + 3.0;
    lostWay = way;
}

void Traveller::PressButtons(float side, float ahead)
{
    constexpr double ReactionTime = 0.25; // seconds
    constexpr double TapTime = 0.3;       // a longer one steers more
    wishes.push_back({Time::Now(), side, ahead});
    while (wishes.size() > 1 && wishes[1].time <= Time::Now() - ReactionTime)
        wishes.pop_front();
    const Wish& wish = wishes.front();
    const double partOfTap = std::fmod(Time::Now(), TapTime) / TapTime;
    const bool isPressed = std::abs(wish.side) > std::max(partOfTap, 0.2);
    WorkWheelAndPedal(isPressed ? std::copysign(1.0f, wish.side) : 0.0f, wish.ahead);
}

// Overtakes where the other lane has more room.
void Traveller::ChooseLane(const Vector3& street, const Vector3& way)
{
    if (Time::Now() < changeLaneAgain)
        return;
    const auto room = [&](float side)
    {
        constexpr float Sight = 22.0f; // metres
        RaycastHit obstacle;
        const Vector3 from = street + Cross(Vector3::Up, way) * side + Vector3::Up * 0.7f;
        return Physics::Raycast(from, way, Sight, obstacle, LayerMask{~0u}) ? obstacle.distance : Sight;
    };
    const float right = room(LaneOffset);
    const float before = lane;
    lane = right > 15.0f || right + 4.0f > room(-LaneOffset) ? LaneOffset : -LaneOffset;
    if (lane != before)
        changeLaneAgain = Time::Now() + 1.5;
}

// The same pedal drives backwards.
void Traveller::Brake()
{
    const float speed = Dot(Body().GetPlayerVelocity(), Body().GetPlayerTransform().Forward());
    WorkWheelAndPedal(0.0f, std::abs(speed) < 1.0f ? 0.0f : speed > 0.0f ? -1.0f : 1.0f);
}
