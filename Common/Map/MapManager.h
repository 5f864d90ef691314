#pragma once

#include "Common/Input/IInputManager.h"
#include "Common/Map/MapIcon.h"
#include "Common/Map/MapView.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/RenderTexture.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Mission/GPS/IGpsManager.h"

#include <vector>

// Keeps the marks of all who want to be seen on the map. They lie with the ground plan of the location on a layer of
// their own below the city, where the map's camera films them for the display that has the focus.
class MapManager final : public Component, public IMapManager, public IPostResolved
{
public:
    // The player's own mark. Other marks have the IDs of what they show, which count up from 1.
    static constexpr int UserMarkID = -2;

    void MapCanvasInFocus(MapCanvas& canvas) override;
    void MapCanvasLostFocus(MapCanvas& canvas) override;
    void InitMapCanvas(RawImage& picture) override;
    void SetMapRotation(float yaw) override { mapView.SetRotation(yaw); }

    void SetCenterTarget(int id) override;
    void SetMapIcon(int id, MapIconType type, const Vector3& position, const Quaternion& rotation) override;
    void SetMapIconCircle(int id, const Vector3& position, float radius, const Colour& colour) override;

    void SetUserMark(const Vector2& viewportPosition) override;
    void RemoveUserMark() override;
    void SetGPSManager(IGpsManager& newGpsManager) override { gpsManager = &newGpsManager; }

    bool GetPressedMark(const Vector3& viewportPosition, MapIconType& type, int& id) const override;
    void AddAllowedToClickIconType(MapIconType type) override;
    void RemoveAllowedToClickIconType(MapIconType type) override;
    void SetHighlitedMarkID(int id) override { highlitedMarkID = id; }

    void HideIcons(const std::vector<MapIconType>& types) override;
    void ShowIcons(const std::vector<MapIconType>& types) override;
    void ResetHidedIcons() override { hidedIconTypes.clear(); }
    void SetNeededIcons(MapIconType type) override { neededIconType = type; }

    bool IsHaveMap() const override { return surface.GetKind() != MapSurface::Kind::None; }
    bool NoMapData() const override { return noMapData; }
    Vector3 MapViewportToWorldXZ(const Vector3& viewportPosition) const override;

    void PostResolved() override;
    void Frame() override;
    void Describe(Fields& fields) override;

private:
    struct MapMark
    {
        int id = -1; // -1 for named places of the location
        MapIconType type = MapIconType::None;
        Vector3 position;
        Quaternion rotation;
        const MapSpritePack* spritePack = nullptr;
        MapIcon* icon = nullptr;
        double lastUpdateTime = 0.0;      // game time
        double lastChangeColorTime = 0.0; // unscaled time at which the next colour comes
        size_t currentColorIndex = 0;
        MapSpriteState currentState = MapSpriteState::None;
        bool isActive = true;
    };

    struct MapCircle
    {
        int id = -1;
        Vector3 position;
        float radius = 0.0f;
        Colour colorTint;
        MapIcon* icon = nullptr;
        double lastUpdateTime = 0.0;
    };

    // One that gives way to others.
    struct CrowdedIcon
    {
        SceneObject* object;
        Vector3 place;
        float radius;
        bool isPushed = false;
    };

    // What the map follows. It stays where it was last when its mark goes.
    struct Centre
    {
        int id = -1;
        bool isKnown = false;
        Vector3 position;
    };

    // None when no more can be shown.
    MapMark* AddMark(int id);
    MapIcon* TakeIcon(const MapIcon& prototype, const Vector3& position);
    MapMark* FindMark(int id);
    const MapSpritePack& PackOf(MapIconType type) const;
    void RemoveMark(MapMark& mark);

    void RemoveReachedUserMark();
    void ShowMarks();
    void ShowMark(MapMark& mark);
    void PushMarksApart();
    static void PushApart(CrowdedIcon& a, CrowdedIcon& b);
    MapSpriteState StateOf(const MapMark& mark) const;
    static void Blink(MapMark& mark, const MapSprite& look);
    void ShowCircles();
    Colour ColourOf(const MapCircle& circle) const;

    void OnSceneLoaded(const SceneEventParametrs& parametrs);
    void OnSceneUnloaded(const SceneEventParametrs& parametrs);

    void OnHorizontalScroll(float value) { input.horizontalScroll = value; }
    void OnVerticalScroll(float value) { input.verticalScroll = value; }
    void OnZoom(float value) { input.zoom = value; }

    // Set by designers
    Ref<Camera> mapCamera;
    RenderTexture* renderTexture = nullptr;      // what small displays show
    RenderTexture* largeRenderTexture = nullptr; // what those over the whole screen show
    Ref<MapIcon> iconTemplate;
    Ref<MapIcon> circleTemplate;
    std::vector<MapSpritePack> mapSpritesPack;
    Ref<SceneObject> defaultMapTemplate; // for locations that bring no map
    Material* mapShader = nullptr;       // draws a map that is a picture

    Inject<IInputManager> inputManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IPoolManager> poolManager;

    std::vector<MapMark> mapMarks; // in the order in which they came
    std::vector<MapCircle> mapCircles;
    std::vector<CrowdedIcon> crowd;          // a buffer
    std::vector<MapIconType> hidedIconTypes; // a type may be hidden more than once
    MapIconType neededIconType = MapIconType::None;
    int highlitedMarkID = -1;
    Centre centre;
    MapSurface surface;
    bool noMapData = false;
    MapView mapView;
    MapInput input;
    Ref<MapCanvas> activeMapCanvas;
    Ref<IGpsManager> gpsManager; // of the mission
};
