#pragma once

#include <span>
#include <vector>

class Collider;
class IUniversalDialer;
struct Collision;

// Reports the contacts of an entity's body to its manager: each other thing once in a physics step, however many
// colliders touch it.
class CollisionEnterFilter
{
public:
    // Contacts of these colliders of the body are not reported.
    void SetIgnoreColliders(std::span<Collider* const> colliders);

    // otherId: -1 when the other side is no entity.
    void Send(int id, int otherId, const Collision& collision, IUniversalDialer& universalDialer);

    // The same, with the ID on the root of the other side.
    void Send(int id, const Collision& collision, IUniversalDialer& universalDialer);

private:
    std::vector<const Collider*> ignoreColliders;
    std::vector<int> lastContacts; // the instance IDs of the roots reported in this step
    double lastFixedTime = -1.0;   // of that step
};
