#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/Delegate.h"
#include "Mission/RuntimeID/IWithID.h"

class Ballon;
class LineRenderer;
class SceneObject;

// Wants to know when a balloon has burst.
class IBollonBlow : public virtual Tracked
{
public:
    virtual void OnBlow(Ballon& ballon) = 0;
};

// A balloon on a rope, as one sees it. AerostatController makes it lift things.
class Ballon final : public Component, public IWithID
{
public:
    // Begins to fill.
    void FillBallon(IBollonBlow& receiver);

    // Bursts; the action comes when that was seen.
    void BlowAway(const Delegate<Ballon&>& action);

    int ID() const override { return id; }
    void SetID(int newId) { id = newId; }

    // How long it takes to fill, and to burst.
    float BlowAnimationTime() const { return blowAnimationTime; }
    float Acceleration() const { return acceleration; }

    // Floats over this point of what it carries.
    void HangOn(const SceneObject& newLoad, const Vector3& localPoint);
    void LetGo();

    void PhysicsStep() override;
    void LateFrame() override;
    void Describe(Fields& fields) override;

    float liftForce = 0.0f;  // metres a second squared
    float liftHeight = 0.0f; // of what hangs on it, in the world

private:
    void Trigger(int trigger);

    // Set by designers
    float acceleration = 1.0f;      // how much the lift changes in a second
    float ropeLenght = 3.2f;        // metres
    float startLiftForce = 2.0f;    // metres a second squared
    float blowAnimationTime = 0.0f; // seconds
    Ref<LineRenderer> ropeRenderer;

    int id = 0;
    float blowTimer = 0.0f;
    Delegate<Ballon&> afterBlowAction;
    Ref<IBollonBlow> bollonBlow;
    Ref<const SceneObject> load;
    Vector3 knot; // on the load
};
