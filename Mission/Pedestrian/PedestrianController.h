#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Navigation/PathRequest.h"
#include "Mission/Pedestrian/AnimatorHandler.h"
#include "Mission/RoadMap/RoadPoint.h"

class DummyNPCPresenter;
class IRoadManager;
class NPCInfo;
class PhysicsMaterial;
class SceneObject;
enum class AnimatorUpdateMode;

// Leads one pedestrian from point to point of the pavements, and around what stands in the way.
class PedestrianController final
{
public:
    // What designers set, the same for all
    struct Settings
    {
        LayerMask groundLayerMask;
        LayerMask obstacleLayerMask;
        LayerMask waitLayerMask; // of the obstacles those that open by themselves, such as at red lights
        bool useRootMotion = false;
        AnimatorUpdateMode animatorUpdateMode{};
    };

    // The presenter must play a controller for pedestrians.
    PedestrianController(const Settings& settings, const IRoadManager& roadManager, DummyNPCPresenter& presenter,
                         const NPCInfo& info, std::vector<const PedestrianAnimationSetInfo*> animationSets);

    // None to stand.
    void SetNextRoadPoint(const RoadPoint* point);

    // From beside the pavements, such as the beach, and round the walls in between. None to stand.
    void ReturnTo(const RoadPoint* point);

    bool HasNowhereToGo() const { return !nextRoadPoint; }

    // Metres a second.
    void SetMoveSpeed(float speed) { moveSpeed = speed; }

    // Somebody who comes at this speed goes on at once, and slows down on the way.
    void ComeAt(float speed);

    // Runs along the pavements, for a while after this was said last. True when he didn't yet.
    bool FleeFrom(const Vector3& place);

    // Whoever walks in peace stands for a moment.
    void Hesitate();

    void UpdateProcess();

    // True when a foot comes down in this frame.
    bool UpdateStepTimer(float deltaTime);

    // What is underfoot, if it is made of anything particular.
    const PhysicsMaterial* Ground() const { return ground; }

    // Before the presenter goes to somebody else.
    void Deinit() { animatorHandler.Deinit(); }

private:
    enum class State
    {
        Inactive,
        TimedTransition,
        WalkToNextPoint
    };

    bool IsFleeing() const;
    bool IsWalking() const { return currentState == State::WalkToNextPoint; }
    void SetTimedTransition(State next, float time);
    void WalkToNextPoint();
    bool IsReturning() const;
    const Vector3& Goal() const;
    bool IsNear(const RoadPoint& point, float distance) const;
    void SetNewNextPoint();
    bool LooksAhead();
    bool ChooseWay();
    bool GoAround(LayerMask obstacles);
    bool MindsLights() const;
    bool IsAtALoss();
    void TurnBack();
    Quaternion Towards(float angle) const;
    bool IsFree(const Quaternion& way, LayerMask layers) const;
    bool IsLevel(const Quaternion& way) const;
    const RoadPoint& ChooseLink(const RoadPoint& point) const;
    void Walk(const Vector3& target);

    const Settings& settings;
    const IRoadManager& roadManager;
    SceneObject& presenterTransform;
    SceneObject& sensorForward;
    Animator& currentAnimator;
    Vector3 sensorHalfExtends;
    AnimatorHandler animatorHandler;

    State currentState = State::TimedTransition;
    State nextState = State::WalkToNextPoint;
    float transitionTime; // seconds that are left
    const RoadPoint* nextRoadPoint = nullptr;
    const RoadPoint* lastRoadPoint = nullptr;
    const RoadPoint* returnPoint = nullptr;
    PathRequest wayBack;   // to that point
    size_t nextCorner = 0; // of the way back
    Vector3 danger;
    double fleesUntil = 0.0;   // game time
    float wayAngle = 0.0f;     // from the way to the next point, in degrees
    float aroundSide = 1.0f;   // 1 for the right, -1 for the left
    double aroundUntil = 0.0;  // game time
    float leastWay = INFINITY; // metres to the goal, so far
    double lastProgressTime = 0.0;
    float moveSpeed = 0.0f;
    float currentSpeed = 0.0f;
    bool isMoving = false; // in this frame
    float stepTimer = 0.0f;
    double nextLookTime = 0.0;
    double nextRaycastOnGroundTime = 0.0;
    const PhysicsMaterial* ground = nullptr;
};
