#pragma once

#include "Engine/Objects/Component.h"
#include "Engine/Physics/Collision.h"

#include <cstdint>
#include <vector>

class Simulation;
class btDispatcher;
class btPersistentManifold;

// Finds out what began, went on and ended to touch in a step, and tells the components of both sides.
class ContactReports
{
public:
    // After each step.
    void Collect(const Simulation& simulation);
    void Tell();

    // Whoever is in a trigger that goes, or in one as it goes, has left it.
    void ColliderGone(Collider& collider);

private:
    struct Touch
    {
        uint64_t pair; // the colliders' serial numbers
        Collider* first;
        Collider* second;
        const btPersistentManifold* contact; // valid in the step that found it
        bool isFirm;                         // not just near
    };

    // All that touch, in a stable order, now and in the last step.
    struct Touches
    {
        std::vector<Touch> now;
        std::vector<Touch> last;

        // Calls began, goesOn and ended with each touch.
        template <class Began, class GoesOn, class Ended>
        void Compare(Began began, GoesOn goesOn, Ended ended);
    };

    struct Hit
    {
        Ref<Collider> first;
        Ref<Collider> second;
        Vector3 relativeVelocity; // the second's minus the first's
        Vector3 impulse;          // towards the first
        int firstPoint;
        int pointCount;
    };

    struct TriggerEvent
    {
        Callback kind;
        uint64_t pair;
        Ref<Collider> first;
        Ref<Collider> second;
    };

    void AddHit(const Touch& touch, btDispatcher& dispatcher);
    void TellHit(const Hit& hit);
    void TellTrigger(const TriggerEvent& event) const;

    // Who was told before may have ended a touch, and both sides know that by now.
    bool IsOver(const TriggerEvent& event) const;

    Touches solids;
    Touches triggers;
    std::vector<Hit> hits;
    std::vector<ContactPoint> points; // for the first side, then turned for the second
    std::vector<TriggerEvent> triggerEvents;
};
