#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Engine/Picture/Sky.h"
#include "Global/Lights/ILightManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"

#include <optional>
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
    void OnBeforeSceneLoad(const SceneEventParametrs& parametrs);
    void OnSceneUnload(const SceneEventParametrs& parametrs);
    void ApplyType();

    Inject<ILoadSceneManager> loadSceneManager;

    std::vector<Ref<ILight>> globalContextLights;
    std::vector<Ref<ILight>> localContextLights; // until a location is unloaded
    Ref<Sky> locationSky;
    std::optional<float> hour; // where time passes; it goes on in the next location
    LightType currentLightType = LightType::None;
};
