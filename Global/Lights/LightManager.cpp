/*
 * Keeps the registered lights in two lists and switches on those of the current type. The type
 * comes from the start state or from SwitchLight; loading a location adds its lights but leaves
 * the type as it is.
 */
#include "Global/Lights/LightManager.h"

#include "Engine/Objects/Scene.h"
#include "Global/Lights/LocationLightsHelper.h"
#include "Global/LoadScene/ScenesDatabase.h"

static const ComponentClass<LightManager> componentClass{"LightManager", Singleton};

void LightManager::PostResolved()
{
    loadSceneManager->AddListener<LoadSceneEvent>(this, &LightManager::OnSceneLoad, EventContextType::Global);
    loadSceneManager->AddListener<UnloadSceneEvent>(this, &LightManager::OnSceneUnload, EventContextType::Global);
    // The type is None before this, so the switch takes effect and reaches lights that are already
    // registered.
    SwitchLight(loadSceneManager->IsAnyMissionSceneLoaded() ? LightType::Location : LightType::Menu);
}

void LightManager::RegisterLight(ILight& lightInstance, EventContextType contextType)
{
    // Set at once, because SwitchLight does nothing until the type changes.
    lightInstance.ToggleLight(lightInstance.GetLightType() == currentLightType);
    (contextType == EventContextType::Global ? globalContextLights : localContextLights).push_back(&lightInstance);
}

void LightManager::SwitchLight(LightType lightType)
{
    if (lightType == currentLightType)
        return;
    currentLightType = lightType;
    ApplyType();
}

void LightManager::ApplyType()
{
    for (const auto* lights : {&globalContextLights, &localContextLights})
        for (const Ref<ILight>& light : *lights)
            if (light)
                light->ToggleLight(light->GetLightType() == currentLightType);
}

void LightManager::OnSceneLoad(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType != SceneType::Location)
        return;
    // A location without a helper adds nothing.
    if (auto* lights = Scenes::FindComponent<LocationLightsHelper>())
        localContextLights.push_back(lights);
    // With Menu as the current type, the new location's lights go dark here and stay so until
    // SwitchLight(Location).
    ApplyType();
}

void LightManager::OnSceneUnload(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType == SceneType::Location)
        localContextLights.clear();
}
