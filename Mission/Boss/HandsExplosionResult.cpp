#include "Bindero/Core/BinderoContext.h"
#include "Mission/Boss/BaseBossController.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/Explosion/IExplosionManager.h"

namespace
{
// A blast between the boss's hands.
class HandsExplosionResult final : public SpecialMoveResult
{
public:
    void Perform(BinderoContext& context, const BaseBossController& bossController) const override
    {
        ModelHelper& body = *bossController.GetBossPresenter().GetModelHelper();
        const Vector3 left = body.GetBoneTransform(HumanBone::LeftHand)->Position();
        const Vector3 right = body.GetBoneTransform(HumanBone::RightHand)->Position();
        context.GetBean<IExplosionManager>().InitExplosion(bossController.GetBossStatus().bossID, explosionType,
                                                           (left + right) * 0.5f);
    }

    void Describe(Fields& fields) override { fields("explosionType", explosionType); }

private:
    ExplosionType explosionType = ExplosionType::Grenade;
};
const AssetClass<HandsExplosionResult> assetClass{"HandsExplosionResult"};
}
