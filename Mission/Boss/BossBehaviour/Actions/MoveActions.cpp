// How a boss moves in a state.

#include "Bindero/Core/BinderoContext.h"
#include "Mission/Boss/BaseBossController.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
class ChangeSpeedAction final : public BossAction
{
public:
    // The base controller ignores this; a subclass must override ChangeSpeed for it to have any
    // effect.
    void DoAction(BinderoContext&, BaseBossController& boss) const override { boss.ChangeSpeed(speed); }
    void Describe(Fields& fields) override { fields("speed", speed); }

private:
    float speed = 0.0f; // metres a second
};
const AssetClass<ChangeSpeedAction> speedClass{"ChangeSpeedAction"};

class SetMovementPointToPlayerAction final : public BossAction
{
public:
    void DoAction(BinderoContext& context, BaseBossController& boss) const override
    {
        // Copies where the player is now. To keep after him the action has to run again, as it
        // does in each frame of its state.
        boss.SetMovementPoint(context.GetBean<IPlayerManager>().GetPlayerPosition());
    }
};
const AssetClass<SetMovementPointToPlayerAction> movePointClass{"SetMovementPointToPlayerAction"};

class StartStopMovementAction final : public BossAction
{
public:
    // The base controller just notes the permission in movementIsAllowed; subclasses that move
    // have to heed it.
    void DoAction(BinderoContext&, BaseBossController& boss) const override { boss.AllowMovement(start); }
    void Describe(Fields& fields) override { fields("start", start); }

private:
    bool start = false; // else stops
};
const AssetClass<StartStopMovementAction> allowClass{"StartStopMovementAction"};
}
