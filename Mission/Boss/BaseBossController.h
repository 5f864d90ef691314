#pragma once

#include "Common/ClassesByName.h"
#include "Mission/Boss/BossInfo.h"
#include "Mission/Boss/BossPresenter.h"

class INPCShootManager;
struct AnimatorState;

// Turns what a boss's behaviour asks for into animation, aim and fire. Blows come when their clips reach a certain
// point; until a clip ends the boss does nothing else. Stands where it is: subclasses move.
class BaseBossController
{
public:
    virtual ~BaseBossController() = default;

    virtual void Init(BinderoContext& newContext, BossStatus& newStatus, std::vector<BossWeaponConfig> weapons);
    virtual void SetPresenter(BossPresenter& newPresenter);

    // While the boss lives.
    virtual void ProcessUpdate();
    virtual void ProcessFixedUpdate() {}
    virtual void BossDie();

    // Both are refused while something of the kind is under way, and for a while after a special move.
    virtual void StartUseWeapon(SceneObject& target, const Vector3& targetOffset, int weaponIndex);
    virtual void PerformSpecialMove(SceneObject& target, int moveIndex);

    // The zero vector is no point.
    virtual void SetMovementPoint(const Vector3& point) { movementPoint = point; }
    const Vector3& GetMovementPoint() const { return movementPoint; }
    virtual void AllowMovement(bool allowed) { movementIsAllowed = allowed; }
    virtual void ChangeSpeed(float) {}

    Vector3 GetBossPosition() const { return presenter->GetTransform().Position(); }
    Quaternion GetNPCRotation() const { return presenter->GetTransform().Rotation(); }
    BossPresenter& GetBossPresenter() const { return *presenter; }
    const BossStatus& GetBossStatus() const { return *status; }

protected:
    bool movementIsAllowed = false;

private:
    // A clip that plays, and what must come of it.
    struct Act
    {
        Ref<SceneObject> target;
        bool hasBegun = false; // the animator is in its state
        bool isPerformed = false;
    };

    bool IsBusy() const { return weaponInUse || specialMove; }
    bool OnActionGCD() const;
    bool OnSpecialMoveCD() const;
    void PutClip(std::string_view slot, AnimationClip* clip);
    void FollowAttack();
    void FollowSpecialMove();

    // True when the moment of the blow has just come.
    static bool IsDue(Act& act, const AnimatorState& state, float moment);

    void RotateOnActionTarget();
    void PerformAction();

    BinderoContext* context = nullptr;
    INPCShootManager* npcShootManager = nullptr;
    BossStatus* status = nullptr;
    BossPresenter* presenter = nullptr;
    std::vector<BossWeaponConfig> weaponConfigs;
    Vector3 movementPoint;

    Act act;
    BossWeaponConfig* weaponInUse = nullptr;
    Vector3 targetOffset; // where to aim at the target
    const SpecialMoveConfig* specialMove = nullptr;
    double specialMoveEnd = -INFINITY; // game time
    float specialMoveCD = -1.0f;       // seconds from then
};

using BossControllers = ClassesByName<BaseBossController>;
