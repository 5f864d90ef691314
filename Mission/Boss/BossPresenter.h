#pragma once

#include "Mission/NPC/NPCPresenter.h"

class NavAgent;

// The body of a boss, which finds its own way.
class BossPresenter final : public NPCPresenter
{
public:
    NavAgent& GetNavMeshAgent() const { return *navMeshAgent; }

    void Describe(Fields& fields) override;

private:
    Ref<NavAgent> navMeshAgent; // set by designers
};
