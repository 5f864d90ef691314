/*
 * Turns Bullet's contacts into calls on components. After a step, Collect sorts them into solids
 * and triggers, and Compare matches both with the step before, which fills the lists of hits and
 * trigger events. Tell then works through these lists, whose Refs are tested again and again
 * because a callback may remove what later entries name. ColliderGone ends touches between steps
 * and tells trigger exits at once, and IsOver keeps queued events of such touches from being told.
 */
#include "Engine/Physics/ContactReports.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Physics/Simulation.h"

#include <btBulletDynamicsCommon.h>

#include "Engine/Physics/BulletMaths.inl"

namespace
{
// Calls a component's operation on all that take such calls, on the collider's own object and its body's. They may
// remove anything meanwhile.
template <class Call>
void TellComponents(const Ref<SceneObject>& object, Callback callback, const char* name, Call call)
{
    // Object, size and component are read afresh each round, since a call may have changed them
    // all.
    for (size_t i = 0; object && i < object->Components().size(); ++i)
    {
        Component& component = *object->Components()[i];
        if (component.Class().Has(callback) && component.IsActiveAndEnabled() &&
            !object->GetScene()->AreCallbacksHeld())
            Guarded(component, name, [&] { call(component); });
    }
}

template <class Call>
void TellSide(Collider& collider, Callback callback, const char* name, Call call)
{
    // Both objects are noted before anyone is told, as the first calls may move the collider or
    // remove its body.
    const Ref<SceneObject> own = &collider.Object();
    const Rigidbody* body = collider.Body();
    // Stays empty when the body is on the collider's own object, so that its components aren't
    // told twice.
    const Ref<SceneObject> above = body && &body->Object() != own.Get() ? &body->Object() : nullptr;
    TellComponents(own, callback, name, call);
    TellComponents(above, callback, name, call);
}

Vector3 ImpulseOn(const SimulatedObject& object, const btPersistentManifold& contact)
{
    // Bullet's normal points towards body 0, so the sum is the push on that body and is negated
    // for the other. Two points with normals up and impulses 2 and 3 give (0, 5, 0) for body 0.
    // Friction isn't included.
    btVector3 result(0.0f, 0.0f, 0.0f);
    for (int i = 0; i < contact.getNumContacts(); ++i)
        result += contact.getContactPoint(i).m_normalWorldOnB * contact.getContactPoint(i).getAppliedImpulse();
    return FromBullet(contact.getBody0() == object.object.get() ? result : -result);
}
}

template <class Began, class GoesOn, class Ended>
void ContactReports::Touches::Compare(Began began, GoesOn goesOn, Ended ended)
{
    // A pair can turn up in several contacts. The firm ones sort first, and unique keeps the first
    // of each pair, so one firm contact makes the whole pair firm.
    std::sort(now.begin(), now.end(),
              [](const Touch& a, const Touch& b) { return a.pair != b.pair ? a.pair < b.pair : a.isFirm > b.isFirm; });
    now.erase(std::unique(now.begin(), now.end(), [](const Touch& a, const Touch& b) { return a.pair == b.pair; }),
              now.end());

    // What touched firmly once still does while it is near, so that a calm contact doesn't flicker.
    size_t kept = 0;
    // Both lists are sorted by pair, so one walk through them is enough. With 2 and 5 in last, and
    // 2 near, 3 firm and 4 near in now, 2 goes on, 3 begins, 4 is dropped and 5 ends.
    auto old = last.begin();
    for (const Touch& touch : now)
    {
        for (; old != last.end() && old->pair < touch.pair; ++old)
            ended(*old);
        const bool known = old != last.end() && old->pair == touch.pair;
        if (known)
        {
            goesOn(touch);
            ++old;
        }
        else if (touch.isFirm)
            began(touch);
        else
            continue;
        // Closes the gaps in place; kept never runs ahead of the touch being read.
        now[kept++] = touch;
    }
    for (; old != last.end(); ++old)
        ended(*old);
    now.resize(kept);
    // Only touches that have begun may get into last: one merely near would count as known next
    // time and go on without a beginning. The order by pair must stay too, as IsOver searches by
    // halves.
    std::swap(now, last);
    now.clear();
}

void ContactReports::Collect(const Simulation& simulation)
{
    btDispatcher& dispatcher = *simulation.World().getDispatcher();
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i)
    {
        const btPersistentManifold& contact = *dispatcher.getManifoldByIndexInternal(i);
        // Bullet also keeps contacts without points for objects whose bounds overlap, and the code
        // below reads point 0.
        if (contact.getNumContacts() == 0)
            continue;
        bool isFirm = false;
        // Bullet reports points shortly before shapes meet, with a distance above 0. Firm means
        // that one has closed, or that an impulse passed through it.
        for (int p = 0; p < contact.getNumContacts(); ++p)
            isFirm |= contact.getContactPoint(p).getDistance() <= 0.0f ||
                      contact.getContactPoint(p).getAppliedImpulse() > 0.0f;

        // Every collision object in this world must carry its SimulatedObject as user pointer.
        const auto& a = *static_cast<SimulatedObject*>(contact.getBody0()->getUserPointer());
        const auto& b = *static_cast<SimulatedObject*>(contact.getBody1()->getUserPointer());
        Collider& first = a.ColliderAt(contact.getContactPoint(0).m_index0);
        Collider& second = b.ColliderAt(contact.getContactPoint(0).m_index1);
        const uint64_t low = std::min(first.serial, second.serial);
        const uint64_t high = std::max(first.serial, second.serial);
        Touches& touches = a.isTrigger || b.isTrigger ? triggers : solids;
        // The larger serial goes into the upper half, so the key is the same whichever body Bullet
        // names first: 3 and 5 give 5 << 32 | 3 both ways. The colliders themselves keep Bullet's
        // order.
        touches.now.push_back({high << 32 | low, &first, &second, &contact, isFirm});
    }

    // Hits refer to places in points, so both are emptied together.
    hits.clear();
    points.clear();
    solids.Compare([&](const Touch& touch) { AddHit(touch, dispatcher); }, [](const Touch&) {}, [](const Touch&) {});

    triggerEvents.clear();
    const auto add = [&](Callback kind)
    {
        return [this, kind](const Touch& touch) {
            // An ended touch comes from the step before and its contact is no longer valid, so
            // only the pair and the colliders are taken over.
            triggerEvents.push_back({kind, touch.pair, touch.first, touch.second});
        };
    };
    triggers.Compare(add(Callback::TriggerEntered), add(Callback::TriggerStayed), add(Callback::TriggerExited));
}

void ContactReports::AddHit(const Touch& touch, btDispatcher& dispatcher)
{
    const SimulatedObject* a = touch.first->simulated;
    const SimulatedObject* b = touch.second->simulated;
    // The step has already changed the velocities, so those from before it are used. If the first
    // falls at (0, -5, 0) onto something without a body, the difference is (0, 5, 0).
    const Vector3 velocityA = a->body ? a->body->velocityBefore : Vector3::Zero;
    const Vector3 velocityB = b->body ? b->body->velocityBefore : Vector3::Zero;
    // The first point is kept as an index, because points may move in memory while it grows.
    Hit hit{touch.first,
            touch.second,
            velocityB - velocityA,
            Vector3::Zero,
            static_cast<int>(points.size()),
            touch.contact->getNumContacts()};

    for (int i = 0; i < hit.pointCount; ++i)
    {
        const btManifoldPoint& point = touch.contact->getContactPoint(i);
        // The normal points towards body 0, the first collider's side, and so suits the first
        // receiver as it is.
        points.push_back(
            {FromBullet(point.getPositionWorldOnB()), FromBullet(point.m_normalWorldOnB), touch.first, touch.second});
    }
    // All that pushes the two apart counts, through whichever of their colliders.
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i)
        if (const btPersistentManifold& contact = *dispatcher.getManifoldByIndexInternal(i);
            (contact.getBody0() == a->object.get() && contact.getBody1() == b->object.get()) ||
            (contact.getBody0() == b->object.get() && contact.getBody1() == a->object.get()))
            hit.impulse += ImpulseOn(*a, contact);
    hits.push_back(hit);
}

void ContactReports::Tell()
{
    // Whoever was put away for one hit has no others.
    for (const Hit& hit : hits)
        if (hit.first && hit.first->IsActiveAndEnabled() && hit.second && hit.second->IsActiveAndEnabled())
            TellHit(hit);
    // Activity isn't tested here; TellTrigger asks IsOver before each component instead.
    for (const TriggerEvent& event : triggerEvents)
        TellTrigger(event);
}

void ContactReports::TellHit(const Hit& hit)
{
    const std::span<ContactPoint> contacts(points.data() + hit.firstPoint, hit.pointCount);
    const auto tell =
        [&](Collider& receiver, const Ref<Collider>& other, const Vector3& velocity, const Vector3& impulse)
    {
        TellSide(receiver, Callback::CollisionEntered, "CollisionEntered",
                 [&](Component& component)
                 {
                     // Tested for each component, since the one before may have removed the other
                     // collider.
                     if (other)
                         component.CollisionEntered({other.Get(), other->Body(), velocity, impulse, contacts});
                 });
    };
    tell(*hit.first, hit.second, hit.relativeVelocity, hit.impulse);
    for (ContactPoint& point : contacts)
    {
        // Turns the stored points themselves for the second receiver, so a hit can be told only
        // once.
        point.normal = -point.normal;
        std::swap(point.ownCollider, point.otherCollider);
    }
    // Tested again, because the first side's components may have removed either collider.
    if (hit.first && hit.second)
        tell(*hit.second, hit.first, -hit.relativeVelocity, -hit.impulse);
}

bool ContactReports::IsOver(const TriggerEvent& event) const
{
    // After Collect, last holds the touches of the newest step, so a pair missing there was ended
    // by ColliderGone. An exit is never over: its pair has left the list before it is told.
    return event.kind != Callback::TriggerExited &&
           !std::ranges::binary_search(triggers.last, event.pair, {}, &Touch::pair);
}

void ContactReports::TellTrigger(const TriggerEvent& event) const
{
    const auto tell = [&](Collider& receiver, const Ref<Collider>& other)
    {
        TellSide(receiver, event.kind, "a trigger callback",
                 [&](Component& component)
                 {
                     if (!other || IsOver(event))
                         return;
                     switch (event.kind)
                     {
                     case Callback::TriggerEntered:
                         return component.TriggerEntered(*other);
                     case Callback::TriggerStayed:
                         return component.TriggerStayed(*other);
                     // Only three kinds are ever queued, so what remains is an exit.
                     default:
                         return component.TriggerExited(*other);
                     }
                 });
    };
    if (event.first && event.second)
        tell(*event.first, event.second);
    if (event.first && event.second)
        tell(*event.second, event.first);
}

void ContactReports::ColliderGone(Collider& collider)
{
    const auto isPart = [&](const Touch& touch) { return touch.first == &collider || touch.second == &collider; };
    // Solids go without a word, as nobody is told when a solid touch ends.
    std::erase_if(solids.last, isPart);

    // Whoever is told may switch off others, which come back here.
    for (;;)
    {
        // Searched from the start each time, since the callbacks may have changed the list.
        const auto left = std::find_if(triggers.last.begin(), triggers.last.end(), isPart);
        if (left == triggers.last.end())
            return;
        const TriggerEvent event{Callback::TriggerExited, left->pair, left->first, left->second};
        // Erased before anyone is told: a nested call for the same pair must not report the exit
        // twice, and IsOver must already see the touch as ended. The event holds its own copy, as
        // left is invalid from here on.
        triggers.last.erase(left);
        TellTrigger(event);
    }
}
