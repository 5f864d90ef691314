#include "Common/SelectingScroll/LoopedVerticalSelectingScroll.h"

#include "Common/SelectingScroll/TypeButton.h"
#include "Engine/Interface/Button.h"

static const ComponentClass<LoopedVerticalSelectingScroll> componentClass{"LoopedVerticalSelectingScroll"};

void LoopedVerticalSelectingScroll::Describe(Fields& fields)
{
    CentreScroll::Describe(fields);
    fields("dragable", dragable);
}

void LoopedVerticalSelectingScroll::SetSelectedCategory(ShopCategory category)
{
    if (!dragable)
        return;
    for (int i = 0; i < Count(); ++i)
        if (const auto* button = Item(i) ? Item(i)->Object().Get<TypeButton>() : nullptr;
            button && button->GetCategory() == category)
            return GlideTo(i);
}

void LoopedVerticalSelectingScroll::Chosen(int index)
{
    if (Button* button = Item(index) ? Item(index)->Object().Get<Button>() : nullptr)
        button->Click();
}
