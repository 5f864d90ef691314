/*
 * Aims a path request at the player, or at a spot a random distance along the way he faces.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Engine/Maths/Ranges.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/SmartCars/Behaviour/Decisions/PathRequestDecision.h"

namespace
{
class CreatePathRequestToPlayer final : public PathRequestDecision
{
public:
    void Describe(Fields& fields) override
    {
        fields("useRandomOffsetForward", useRandomOffsetForward)("randomOffsetForward", randomOffsetForward);
    }

protected:
    std::optional<Vector3> Target(BinderoContext& context, const CarContainer&) const override
    {
        auto& playerManager = context.GetBean<IPlayerManager>();
        // Drawn anew at each call. With 0 the goal is the player's own position, with 3 it lies
        // three metres ahead of him; nothing here checks that a road is there.
        const float offset = useRandomOffsetForward ? randomOffsetForward.Random() : 0.0f;
        const SceneObject& player = playerManager.GetCurrentPlayerPresenter().GetTransform();
        return playerManager.GetPlayerPosition() + player.Forward() * offset;
    }

private:
    bool useRandomOffsetForward = false;         // goes to where he may be soon
    RangedFloat randomOffsetForward{0.0f, 5.0f}; // metres before him
};
const AssetClass<CreatePathRequestToPlayer> assetClass{"CreatePathRequestToPlayer"};
}
