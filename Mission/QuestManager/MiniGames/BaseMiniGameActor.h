#pragma once

#include "Mission/Actor/PlayerActor.h"
#include "Mission/QuestManager/MiniGames/IMiniGameActor.h"

class IGameWheelOfFortuneManager;
class IQuestManager;

// What the player's modes for mini-games have in common. A game begins in BeginGame and ends by End, which tells the
// quest. Whatever knocks the player out loses it.
class BaseMiniGameActor : public PlayerActor, public IMiniGameActor
{
public:
    void Play() override;

    bool IsCanRegenStamina() const override { return false; }
    bool IsOnGround() const override { return true; }
    bool TeleportPlayer(const Vector3&, const Quaternion&, bool) override { return false; }
    void PlayerStepOnJumper(const Vector3&) override {}
    void PlayerHit(float damage, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir) override;
    void PlayerExplode(const Vector3& explosionDirection, DamageType damageType, float force,
                       ForceMode applyForceMode) override;

protected:
    BaseMiniGameActor();
    ~BaseMiniGameActor() override;

    // The player takes part, standing still on foot.
    void TakePart();

    // Without a place to play.
    void GiveUp();

    // force: the player was knocked out, and didn't leave on his own.
    virtual void FailGame(bool force) = 0;

    // Goes on as somebody else, then tells the quest.
    void End(bool isWon, IPlayerActor& next);

    // The quest, what came of it.
    void Tell(bool isWon);

    void OnStop() override;

    int score = 0;

private:
    Inject<IQuestManager> questManager;
    Inject<IGameWheelOfFortuneManager> gameWheelOfFortuneManager;
};
