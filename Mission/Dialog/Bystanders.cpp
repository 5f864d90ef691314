#include "Mission/Dialog/Bystanders.h"

#include "Engine/Time/Time.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/INPCPresenter.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"

namespace
{
constexpr float StopTime = 0.12f; // seconds

// Those who walk by have the last one.
constexpr int speedHashes[] = {AnimatorHash("Forward"), AnimatorHash("Side"), AnimatorHash("Velocity")};
}

Bystanders::Bystanders() = default;
Bystanders::~Bystanders() = default;

void Bystanders::Wake()
{
    Rest();
    Add(playerManager->GetCurrentPlayerPresenter().GetAnimator());
    const auto addFrom = [this](const auto& manager)
    {
        manager.GetPresenters(presenters);
        for (const auto& [id, presenter] : presenters)
            if (!presenter->IsRagdoll())
                Add(presenter->GetAnimator());
    };
    addFrom(*npcManager);
    addFrom(*pedestrianManager);
}

void Bystanders::Add(Animator& animator)
{
    if (animator.UpdateMode() != AnimatorUpdateMode::Normal)
        return;
    animator.SetUpdateMode(AnimatorUpdateMode::Unscaled);
    awake.push_back(&animator);
}

void Bystanders::Update()
{
    for (const Ref<Animator>& animator : awake)
        if (animator)
            for (const int speed : speedHashes)
                animator->SetFloat(speed, 0.0f, StopTime, Time::UnscaledDelta());
}

void Bystanders::Rest()
{
    for (const Ref<Animator>& animator : awake)
        if (animator)
            animator->SetUpdateMode(AnimatorUpdateMode::Normal);
    awake.clear();
}
