#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Mission/Player/IIKReactable.h"

// Stands beside an animator and tells somebody when limbs can be moved.
class IKReceiver final : public Component
{
public:
    void AnimatorIK(int layer) override;

    Ref<IIKReactable> ikReactable;
};
