#pragma once

#include "Mission/Vehicle/DrivingActor.h"
#include "Mission/Vehicle/IBoardingPlayerActor.h"

class ISpecialVehicleManager;

// The player at the controls of a tank, a helicopter or an aircraft. One is inside at once, without a way to a door.
class SpecialVehicleActor : public DrivingActor, public virtual IBoardingPlayerActor
{
public:
    SpecialVehicleActor();
    ~SpecialVehicleActor() override;

    using DrivingActor::Play;
    void Play(int vehicleId) final;

    bool IsCanShoot() const override;
    bool CanUseOwnWeapons() const override { return false; }

    void Describe(Fields& fields) override;

protected:
    void Board(const PlayersVehicle& newVehicle);

    // The player sits inside and has no weapon in hand.
    virtual void OnTaken() = 0;

private:
    void HoldBody();
    void InteractInput(float value);

    Ref<SceneObject> complexPresenterPrefab; // set by designers

    Inject<ISpecialVehicleManager> specialVehicleManager;
};
