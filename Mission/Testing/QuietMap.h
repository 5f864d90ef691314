#pragma once

#include "Bindero/Core/Mocks.h"
#include "Common/Map/IMapManager.h"

// Draws no map.
class QuietMap : public IMapManager
{
public:
    void MapCanvasInFocus(MapCanvas&) override {}
    void MapCanvasLostFocus(MapCanvas&) override {}
    void SetMapRotation(float) override {}
    void InitMapCanvas(RawImage&) override {}
    void SetCenterTarget(int) override {}
    void SetMapIcon(int, MapIconType, const Vector3&, const Quaternion&) override {}
    void SetMapIconCircle(int, const Vector3&, float, const Colour&) override {}
    void SetUserMark(const Vector2&) override {}
    void RemoveUserMark() override {}
    bool GetPressedMark(const Vector3&, MapIconType&, int&) const override { return false; }
    void HideIcons(const std::vector<MapIconType>&) override {}
    void ShowIcons(const std::vector<MapIconType>&) override {}
    void ResetHidedIcons() override {}
    void SetNeededIcons(MapIconType) override {}
    bool IsHaveMap() const override { return false; }
    void SetHighlitedMarkID(int) override {}
    Vector3 MapViewportToWorldXZ(const Vector3&) const override { return {}; }
    void SetGPSManager(IGpsManager&) override {}
    void AddAllowedToClickIconType(MapIconType) override {}
    void RemoveAllowedToClickIconType(MapIconType) override {}
    bool NoMapData() const override { return true; }
};
inline const MockClass<IMapManager, QuietMap> quietMap;
