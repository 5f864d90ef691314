#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Preference/IPreferenceManager.h"

class GameModeManager final : public Component, public IGameModeManager, public IPostResolved
{
public:
    // The last two for the loading screen, which a mission that was started on its own needs at once.
    using PostResolveDependency = Types<ILoadSceneManager, ILoadingUIController, ILocalizationManager>;

    void ContinueGame() override;
    bool IsGameModeReady(std::string_view modeType) override;
    void RunGameMode(std::string_view modeType, const std::optional<ArrivalPoint>& newArrivalPoint = {}) override;
    const std::optional<ArrivalPoint>& GetArrivalPoint() const override { return arrivalPoint; }
    const std::string& CurrentGameMode() const override { return currentGameMode; }

    void Describe(Fields& fields) override;
    void PostResolved() override;

private:
    // Once the mission is there, its location is added.
    void OnLoadScene(const SceneEventParametrs& parametrs);

    // The next play begins anew.
    void OnFailLoadScene(const SceneEventParametrs& parametrs);

    void LoadLocation();
    bool AreScenesReady(const SceneLink& link);

    // Set by designers
    ScenesDatabase* scenesDatabase = nullptr;

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPreferenceManager> preferenceManager;

    std::string currentGameMode{GameModeType::None};
    SceneLink lastSceneLink;
    std::optional<ArrivalPoint> arrivalPoint;
};
