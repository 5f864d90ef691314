#pragma once

#include "Mission/Player/BasePlayerPresenter.h"

// A body that somebody else moves: a driver, a passenger.
class SimplePlayerPresenter final : public BasePlayerPresenter
{
public:
    PlayerModelType UsedModelType() const override { return PlayerModelType::Simple; }
    NavAgent* GetNavMeshAgent() const override { return nullptr; }
    Rigidbody* GetRigidbody() const override { return nullptr; }
};
