#include "Mission/UniversalDialing/CollisionEnter/CollisionEnterRouter.h"

static const ComponentClass<CollisionEnterRouter> componentClass{"CollisionEnterRouter"};

void CollisionEnterRouter::CollisionEntered(const Collision& collision)
{
    if (collisionEnterReciever)
        collisionEnterReciever->OnCollisionEnter(collision);
}
