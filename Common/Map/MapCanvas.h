#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Map/IMapManager.h"
#include "Common/PanelManager/IView.h"
#include "Engine/Interface/RawImage.h"

NAMED_ENUM(MapCameraState, Ortho = 0, Perspective = 1)

// A display of the map. It decides how the map looks while its screen has the focus.
class MapCanvas final : public Component, public IPostResolved, public IFocusHandler
{
public:
    using PostResolveDependency = Types<IMapManager>;

    // Set by designers
    struct Settings
    {
        MapCameraState preferedCameraState = MapCameraState::Ortho; // where the map is a model
        float mapRange = 100.0f;                                    // metres from the middle to the upper edge
        float rangeToMarkSizeDivider = 4.0f;                        // the range divided by the size of a mark
        bool rotateMap = false;                                     // a tilted map turns with the player's view
        bool drawArrowsWhenOffscreen = true;                        // marks farther away stick to the edge
        bool canScroll = false;
        bool canZoom = false;
    };
    const Settings& GetSettings() const { return settings; }

    // What it shows.
    const Texture* Picture() const { return mapImage->GetTexture(); }

    void PostResolved() override { mapManager->InitMapCanvas(*mapImage); }
    void OnFocus() override { mapManager->MapCanvasInFocus(*this); }
    void OnFocusLost() override { mapManager->MapCanvasLostFocus(*this); }

    void Describe(Fields& fields) override;

private:
    Settings settings;
    Ref<RawImage> mapImage;

    Inject<IMapManager> mapManager;
};
