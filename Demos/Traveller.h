#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Navigation/PathRequest.h"
#include "Mission/GPS/AlgorithmAStar.h"
#include "Mission/GPS/GpsCalculator.h"

#include <deque>

class Sprite;
enum class InputType : int;

// Gets about in demos by the player's controls, told in each frame where to.
class Traveller
{
public:
    static void Steer(float side, float ahead);

    // Stands still, presses a button and lets go.
    static void Tap(InputType type);

    // On foot

    void GoStraight(const Vector3& place);

    // As somebody does who knows his way: round the houses, and round what he runs into.
    void Hike(const Vector3& place);

    // Told to hike, but hasn't moved for so many seconds.
    bool IsStuckOnFoot(double seconds);

    // Where one stands to get in: at one of the doors, or at the other for some seconds when that one can't be reached.
    static Vector3 DoorOf(const Vector3& car, const Quaternion& rotation);

    // Hikes to the door. True when it is there and gets in, which takes a while.
    bool GetIn(const Vector3& car, const Quaternion& rotation);

    // At the wheel

    // Along the streets, on their right side. speed in metres a second.
    void DriveTo(const Vector3& goal, float speed);
    static void Brake();

    // Drives from now on as somebody does who has just begun to, with his thumbs on the buttons of a phone: he sees late
    // what happens, steers fully or not at all, brakes late, and misses a corner now and then.
    void BeABeginner() { isBeginner = true; }

private:
    struct Roads
    {
        explicit Roads(const GpsMap& map) : calculator(map), algorithm(map) {}

        GpsCalculator calculator;
        AlgorithmAStar algorithm;
    };

    bool IsOffered(const Vector3& car) const; // by the button that gets in
    Vector3 NextCorner(const Vector3& place);
    void ChooseLane(const Vector3& street, const Vector3& way);
    void MissCorner(const Vector3& corner, const Vector3& way);
    void PressButtons(float side, float ahead);

    PathRequest path;
    Vector3 pathGoal;
    double planTime = 0.0;

    Vector3 lastPlace;
    double lastMove = 0.0;
    double lastLook = 0.0;
    float detour = 0.0f; // degrees
    double detourEnd = 0.0;

    Sprite& carIcon = Assets::Get<Sprite>("Interface/Icons/Car.png");
    Roads city{Assets::Get<GpsMap>("City/GpsMap")};
    Roads canyon{Assets::Get<GpsMap>("Canyon/GpsMap")};
    std::vector<Vector3> line; // from the goal to the player
    double backUntil = 0.0;
    float stuckTime = 0.0f;
    static constexpr float LaneOffset = 1.9f; // metres from the middle of the street
    float lane = LaneOffset;                  // to the right
    double changeLaneAgain = 0.0;

    struct Wish
    {
        double time = 0.0;
        float side = 0.0f;
        float ahead = 0.0f;
    };
    bool isBeginner = false;
    std::deque<Wish> wishes; // that haven't reached the thumbs yet
    Vector3 lastCorner;
    double lostUntil = 0.0;
    Vector3 lostWay;
};
