#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnter.h"

// Sits on a part of a model and passes its contacts on to whoever uses the model.
class CollisionEnterRouter final : public Component
{
public:
    void CollisionEntered(const Collision& collision) override;

    Ref<ICollisionEnter> collisionEnterReciever;
};
