#include "Mission/Boss/BossPresenter.h"

#include "Engine/Navigation/NavAgent.h"

static const ComponentClass<BossPresenter> componentClass{"BossPresenter"};

// Marks where a boss is for those who look for targets.
class BossSource final : public BaseSource
{
public:
    SourceOwnerType GetSourceOwnerType() const override { return SourceOwnerType::Boss; }
};
static const ComponentClass<BossSource> sourceClass{"BossSource"};

void BossPresenter::Describe(Fields& fields)
{
    NPCPresenter::Describe(fields);
    fields("navMeshAgent", navMeshAgent);
}
