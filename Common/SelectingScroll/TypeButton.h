#pragma once

#include "Common/Database/ShopCategory.h"
#include "Engine/Interface/Text.h"
#include "Engine/Objects/ComponentClass.h"

#include <functional>
#include <string_view>

// A button that chooses a category; stands beside a Button.
class TypeButton : public Component
{
public:
    ShopCategory GetCategory() const { return category; }

    // Empty words leave the caption as it is.
    void Init(std::function<void(ShopCategory)> newOnClick, std::string_view text);

    // Whether it is the chosen one.
    void Refresh(bool show);

    void Describe(Fields& fields) override;

private:
    void Clicked();

    ShopCategory category = ShopCategory::SkillCommon; // set by designers, as the next
    Ref<SceneObject> activePanel;
    Ref<Text> caption;

    std::function<void(ShopCategory)> onClick;
};
