#pragma once

#include "Common/SelectingScroll/TypeButton.h"

// A category of the shop, with a badge while something in it is on sale.
class ItemTypeButton final : public TypeButton
{
public:
    void ShowDiscount(bool discountedExists)
    {
        if (discount && discount->IsActive() != discountedExists)
            discount->SetActive(discountedExists);
    }

    void Describe(Fields& fields) override
    {
        TypeButton::Describe(fields);
        fields("discount", discount);
    }

private:
    Ref<SceneObject> discount; // set by designers
};
