/*
 * Declares the manager that keeps one type of light shining, listening for scenes that come and
 * go.
 */
#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/Lights/ILightManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"

#include <vector>

class LightManager final : public Component, public ILightManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILoadSceneManager>;

    void PostResolved() override;
    void RegisterLight(ILight& lightInstance, EventContextType contextType) override;
    void SwitchLight(LightType lightType) override;

private:
    void OnSceneLoad(const SceneEventParametrs& parametrs);
    void OnSceneUnload(const SceneEventParametrs& parametrs);
    void ApplyType();

    Inject<ILoadSceneManager> loadSceneManager;

    // Not emptied when a location is unloaded, so an entry may have lost its light; ApplyType
    // checks for that.
    std::vector<Ref<ILight>> globalContextLights;
    std::vector<Ref<ILight>> localContextLights; // until a location is unloaded
    LightType currentLightType = LightType::None;
};
