#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/SceneObject.h"
#include "Global/Lights/ILightManager.h"

// A light outside a location, such as that of the menu. Put it below the root that brings it into its context.
class LightInstance final : public Component, public ILight, public IPostResolved
{
public:
    using PostResolveDependency = Types<ILightManager>;

    void PostResolved() override { lightManager->RegisterLight(*this, contextType); }
    void ToggleLight(bool status) override { Object().SetActive(status); }
    LightType GetLightType() const override { return lightType; }

    void Describe(Fields& fields) override;

private:
    // Set by designers
    LightType lightType = LightType::None;
    EventContextType contextType = EventContextType::Scene;

    Inject<ILightManager> lightManager;
};
