#include "Mission/QuestManager/MiniGames/BaseMiniGameActor.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <stdexcept>

BaseMiniGameActor::BaseMiniGameActor() = default;
BaseMiniGameActor::~BaseMiniGameActor() = default;

void BaseMiniGameActor::Play()
{
    throw std::logic_error(
        "Нельзя использовать данный метод на MiniGameActor, используйте Play(IMiniGameActivator activator)");
}

void BaseMiniGameActor::TakePart()
{
    Begin();
    score = 0;
    auto& presenter = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    presenter.GetAnimator().SetRootMotion(false);
    Rigidbody& body = *presenter.GetRigidbody();
    body.SetUsesGravity(true);
    body.SetVelocity({});
}

void BaseMiniGameActor::GiveUp()
{
    score = 0;
    defaultPlayerActor->Play();
    Tell(false);
}

void BaseMiniGameActor::End(bool isWon, IPlayerActor& next)
{
    GoOnAs(next);
    Tell(isWon);
}

void BaseMiniGameActor::Tell(bool isWon)
{
    questManager->GetActionReceiver().FinishMiniGame(isWon, score);
}

void BaseMiniGameActor::OnStop()
{
    gameWheelOfFortuneManager->AddExtraTimeIfNeeded();
}

void BaseMiniGameActor::PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir)
{
    PlayerActor::PlayerHit(damage, damageType, hitPos, hitDir);
    if (!IsStopped())
        FailGame(true);
}

void BaseMiniGameActor::PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                                      ForceMode applyForceMode)
{
    PlayerActor::PlayerExplode(explosionDirection, damageType, force, applyForceMode);
    Tell(false);
}
