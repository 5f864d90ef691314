#include "Mission/UniversalDialing/CollisionEnter/CollisionEnterFilter.h"

#include "Engine/Objects/Layers.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Time/Time.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnterManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <algorithm>

void CollisionEnterFilter::SetIgnoreColliders(std::span<Collider* const> colliders)
{
    ignoreColliders.clear();
    for (const Collider* collider : colliders)
        if (collider && std::ranges::find(ignoreColliders, collider) == ignoreColliders.end())
            ignoreColliders.push_back(collider);
}

void CollisionEnterFilter::Send(int id, const Collision& collision, IUniversalDialer& universalDialer)
{
    const IWithID* other = collision.collider->OnRoot<IWithID>();
    Send(id, other ? other->ID() : -1, collision, universalDialer);
}

void CollisionEnterFilter::Send(int id, int otherId, const Collision& collision, IUniversalDialer& universalDialer)
{
    static const int ends = Layers::Find("Ends");
    if (collision.collider->Object().Layer() == ends)
        return; // nobody sees what he would crash against where the land ends in the air

    if (Time::PhysicsNow() > lastFixedTime)
    {
        lastFixedTime = Time::PhysicsNow();
        lastContacts.clear();
    }

    constexpr size_t checkedContacts = 3;
    for (const ContactPoint& contact : collision.contacts.first(std::min(checkedContacts, collision.contacts.size())))
        if (std::ranges::find(ignoreColliders, contact.ownCollider) != ignoreColliders.end())
            return;

    const int root = collision.OtherRoot().InstanceId();
    if (std::ranges::find(lastContacts, root) != lastContacts.end())
        return;
    lastContacts.push_back(root);

    universalDialer.Dial<ICollisionEnterManager>(id).CollisionEnter(id, otherId, collision);
}
