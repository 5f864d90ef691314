#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/Map/MapIconType.h"
#include "Engine/Maths/Colour.h"
#include "Engine/Maths/Quaternion.h"

#include <vector>

class IGpsManager;
class MapCanvas;
class RawImage;

// The map. Marks and circles stay only as long as they are set again in each frame.
// Points on the shown map are from 0 to 1.
class IMapManager : public virtual IBean
{
public:
    // Told by each display of the map.
    virtual void MapCanvasInFocus(MapCanvas& canvas) = 0;
    virtual void MapCanvasLostFocus(MapCanvas& canvas) = 0;

    // In degrees.
    virtual void SetMapRotation(float yaw) = 0;
    virtual void InitMapCanvas(RawImage& picture) = 0;

    // The map follows this mark.
    virtual void SetCenterTarget(int id) = 0;

    virtual void SetMapIcon(int id, MapIconType type, const Vector3& position, const Quaternion& rotation) = 0;
    virtual void SetMapIconCircle(int id, const Vector3& position, float radius, const Colour& colour) = 0;

    virtual void SetUserMark(const Vector2& viewportPosition) = 0;
    virtual void RemoveUserMark() = 0;

    // What a click there selects; false for nothing.
    virtual bool GetPressedMark(const Vector3& viewportPosition, MapIconType& type, int& id) const = 0;

    // Types hidden twice must be shown twice.
    virtual void HideIcons(const std::vector<MapIconType>& types) = 0;
    virtual void ShowIcons(const std::vector<MapIconType>& types) = 0;
    virtual void ResetHidedIcons() = 0;

    // Shown even while they are hidden, until None is set.
    virtual void SetNeededIcons(MapIconType type) = 0;

    virtual bool IsHaveMap() const = 0;

    // -1 for none.
    virtual void SetHighlitedMarkID(int id) = 0;
    virtual Vector3 MapViewportToWorldXZ(const Vector3& viewportPosition) const = 0;
    virtual void SetGPSManager(IGpsManager& gpsManager) = 0;
    virtual void AddAllowedToClickIconType(MapIconType type) = 0;
    virtual void RemoveAllowedToClickIconType(MapIconType type) = 0;

    // The location brought no map of its own.
    virtual bool NoMapData() const = 0;
};
