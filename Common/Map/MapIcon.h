#pragma once

#include "Common/Map/MapSprites.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/SpriteRenderer.h"

// Something on the map: the picture of a mark, or a circle.
class MapIcon final : public Component
{
public:
    void SetMapSprite(const MapSprite& mapSprite);
    void SetIconState(MapIconState state);

    SpriteRenderer& Renderer() const { return *spriteRenderer; }

    void Describe(Fields& fields) override { fields("spriteRenderer", spriteRenderer)("parametrs", parametrs); }

private:
    // How the picture hangs on the icon.
    struct IconStateParametrs
    {
        MapIconState state = MapIconState::Flat;
        Vector3 localPosition;
        Vector3 localEulerAngles;           // degrees
        bool needDownOffsetOnAlpha = false; // lowered as the look says
        Material* material = nullptr;       // none is the one of all sprites

        void Describe(Fields& fields);
    };

    void ApplyPose();

    // Set by designers
    Ref<SpriteRenderer> spriteRenderer;
    std::vector<IconStateParametrs> parametrs;

    MapIconState currentState = MapIconState::Flat;
    MapSprite currentMapSprite;
};
