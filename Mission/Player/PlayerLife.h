#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Map/MapPlacesHelper.h"
#include "Global/LoadScene/SceneEvents.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Mission/Player/Respawn/PlayerRespawnContext.h"

#include <optional>

class IAdsManager;
class IBattlefieldManager;
class ICommonGameView;
class ICurrentActorProcessor;
class IGameModeManager;
class IGameWheelOfFortuneManager;
class IGameplayTrackingManager;
class ILoadingUIController;
class INPCManager;
class IPlayerManager;
class IQuestManager;
class IRemoteConfigManager;
class IYouDiedView;

// How the player comes into the world, dies and comes back. How much health he has then is the player manager's
// concern.
class PlayerLife final : public ITimeScaleChanger, public ISoundPauseChanger
{
public:
    struct Settings
    {
        PlaceType defaultSpawnPlace = PlaceType::Home; // at the start, and when there is no better one
        float resurrectTime = 3.0f;                    // seconds of game time, which runs slowly then

        void Describe(Fields& fields);
    };

    PlayerLife();

    // Game time stands still until the player has arrived.
    void Prepare();

    // The location is there: the game begins.
    void Arrive(const SceneEventParametrs& location);

    // The latest hit decides where the player comes back.
    void RecordHit(int sourceID, DamageType damageType) { respawnContext->RecordPlayerHit(sourceID, damageType); }
    const SceneObject& RespawnPoint() const { return respawnContext->ActualRespawnPoint(); }

    bool IsAlive() const { return !isDead; }
    void Die();
    bool IsTimeToComeBack() const;
    void ComeBack();

    Settings settings;

private:
    void PutBodyAt(const Vector3& position, const Quaternion& rotation);

    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IGameModeManager> gameModeManager;
    Inject<IPoliceManager> policeManager;
    Inject<INPCManager> npcManager;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IQuestManager> questManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ISoundManager> soundManager;
    Inject<ILoadingUIController> loadingUIController;
    Inject<ICommonGameView> commonGameView;
    Inject<IYouDiedView> youDiedView;
    Inject<IAdsManager> adsManager;
    Inject<IRemoteConfigManager> remoteConfigManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IGameWheelOfFortuneManager> gameWheelOfFortuneManager;

    std::optional<PlayerRespawnContext> respawnContext;
    bool isDead = false;
    double dieTime = 0.0; // game time
};
