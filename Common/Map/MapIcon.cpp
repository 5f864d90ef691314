#include "Common/Map/MapIcon.h"

#include <algorithm>

static const ComponentClass<MapIcon> componentClass{"MapIcon"};

void MapIcon::IconStateParametrs::Describe(Fields& fields)
{
    fields("state", state)("localPosition", localPosition)("localEulerAngles", localEulerAngles);
    fields("needDownOffsetOnAlpha", needDownOffsetOnAlpha)("material", material);
}

void MapIcon::SetMapSprite(const MapSprite& mapSprite)
{
    spriteRenderer->SetColour(mapSprite.color); // it may have blinked
    if (mapSprite == currentMapSprite)
        return;
    currentMapSprite = mapSprite;
    spriteRenderer->SetSprite(mapSprite.sprite);
    ApplyPose();
}

void MapIcon::SetIconState(MapIconState state)
{
    if (state == currentState)
        return;
    currentState = state;
    ApplyPose();
}

void MapIcon::ApplyPose()
{
    const auto pose = std::ranges::find(parametrs, currentState, &IconStateParametrs::state);
    if (pose == parametrs.end())
        return;
    const float down = pose->needDownOffsetOnAlpha ? currentMapSprite.downPartAlphaSize : 0.0f;
    spriteRenderer->SetSharedMaterial(pose->material);
    spriteRenderer->Object().SetLocalPose(pose->localPosition - Vector3::Up * down,
                                          Quaternion::Euler(pose->localEulerAngles));
}
