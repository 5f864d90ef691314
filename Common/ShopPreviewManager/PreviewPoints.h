#pragma once

#include "Common/ShopPreviewManager/IShopPreviewManager.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

#include <vector>

// Where a model stands, or a camera that films it.
struct PreviewPosition
{
    ShopCategory shopCategory = ShopCategory::None;
    PreviewCategory previewCategory = PreviewCategory::Default;
    Ref<SceneObject> point;

    // For cameras: how wide what it films is, compared with its height. Where a rectangle of the screen is narrower,
    // all becomes smaller.
    float aspect = 0.6f;

    void Describe(Fields& fields)
    {
        fields("shopCategory", shopCategory)("previewCategory", previewCategory)("point", point)("aspect", aspect);
    }
};

// The places of the stage.
class PreviewPoints final : public Component
{
public:
    void Describe(Fields& fields) override
    {
        fields("modelsPositions", modelsPositions)("cameraPositions", cameraPositions);
    }

    std::vector<PreviewPosition> modelsPositions;
    std::vector<PreviewPosition> cameraPositions;
};
