/*
 * Blows a character up at its own position, with a small random shift, after cutting its health to
 * 1. The health has to fall before the explosion starts, or a strong character could live through
 * it.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Engine/Log/Log.h"
#include "Engine/Maths/Random.h"
#include "Mission/Explosion/IExplosionManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCBehaviour/NPCAction.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"

namespace
{
class ExplodeAction final : public NPCAction
{
public:
    void DoAction(BinderoContext& context, NPCBehaviourController& controller) const override
    {
        Log::Info("ExplodeAction!!!");
        // The shift is drawn per axis: 0.5 gives x and z from -0.5 to 0.5, a square and not a
        // circle, while the height is always 1 above the character's position.
        const float x = Random::Range(-randomRange, randomRange);
        const float z = Random::Range(-randomRange, randomRange);
        context.GetBean<INPCManager>().SetNPCCurrentHP(controller.ID(), 1.0f); // however strong, nobody survives it
        context.GetBean<IExplosionManager>().InitExplosion(
            controller.ID(), explosionType, controller.GetNPCController().GetNPCPosition() + Vector3{x, 1.0f, z});
    }

    void Describe(Fields& fields) override { fields("explosionType", explosionType)("randomRange", randomRange); }

private:
    ExplosionType explosionType = ExplosionType::ZombieExplosion;
    float randomRange = 0.5f; // metres
};
const AssetClass<ExplodeAction> assetClass{"ExplodeAction"};
}
