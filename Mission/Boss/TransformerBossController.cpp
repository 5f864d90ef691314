#include "Engine/Animation/Animator.h"
#include "Engine/Navigation/NavAgent.h"
#include "Mission/Boss/BaseBossController.h"

namespace
{
constexpr int TransformerVelocity = AnimatorHash("Velocity");

// Goes after its target over the ground.
class TransformerBossController final : public BaseBossController
{
public:
    void SetPresenter(BossPresenter& newPresenter) override
    {
        BaseBossController::SetPresenter(newPresenter);
        agent = &newPresenter.GetNavMeshAgent();
        agent->SetEnabled(false); // looks for the ground anew
        agent->SetEnabled(true);
    }

    void ProcessFixedUpdate() override
    {
        if (!agent->IsOnNavMesh())
            return;
        agent->SetStopped(!movementIsAllowed || GetMovementPoint().SquaredLength() < 1e-10f);
        if (agent->IsStopped())
            agent->SetVelocity({});
        GetBossPresenter().GetAnimator().SetFloat(TransformerVelocity, agent->Velocity().Length());
    }

    void SetMovementPoint(const Vector3& point) override
    {
        if ((point - GetMovementPoint()).SquaredLength() < 1e-10f || !agent->IsOnNavMesh())
            return;
        BaseBossController::SetMovementPoint(point);
        agent->SetDestination(point);
    }

    void ChangeSpeed(float speed) override { agent->SetSpeed(speed); }

private:
    NavAgent* agent = nullptr;
};
const BossControllers::Known<TransformerBossController> transformerClass{"TransformerBossController"};
}
