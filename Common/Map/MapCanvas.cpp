#include "Common/Map/MapCanvas.h"

static const ComponentClass<MapCanvas> componentClass{"MapCanvas"};

void MapCanvas::Describe(Fields& fields)
{
    fields("preferedCameraState", settings.preferedCameraState)("mapRange", settings.mapRange);
    fields("rangeToMarkSizeDivider", settings.rangeToMarkSizeDivider)("rotateMap", settings.rotateMap);
    fields("drawArrowsWhenOffscreen", settings.drawArrowsWhenOffscreen);
    fields("canScroll", settings.canScroll)("canZoom", settings.canZoom)("mapImage", mapImage);
}
