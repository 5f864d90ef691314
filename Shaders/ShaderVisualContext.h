#pragma once

#include "Engine/Objects/Component.h"

class CubeTexture;
class Texture;

// What all shaders of the world share: how light falls on things, what it is that lies on them after rain or snow, and
// what shiny things mirror. Stays once it is there; the first one counts.
class ShaderVisualContext final : public Component
{
public:
    static ShaderVisualContext* Instance() { return instance.Get(); }

    // Snow in place of rain.
    bool IsXmasActive() const { return xmasActive; }
    void SetXmasVisualActive(bool active);

    // None brings the usual one back.
    void SetCube(CubeTexture* cube) const;
    void UpdateBrdfGlobal() const;
    void SetWeatherTexture(Texture* texture) const;

    void Describe(Fields& fields) override;
    void Created() override;
    void SwitchedOn() override;

private:
    static inline Ref<ShaderVisualContext> instance;

    // Set by designers
    Texture* brdfGlobal = nullptr; // none for what is baked beside this
    Texture* rainWeatherGlobal = nullptr;
    Texture* snowWeatherGlobal = nullptr;
    CubeTexture* defaultCubemap = nullptr;

    bool xmasActive = false;
};
