#include "Common/SelectingScroll/SelectingScroll.h"

#include "Engine/Objects/ComponentClass.h"

#include <algorithm>
#include <utility>

static const ComponentClass<SelectingScroll> componentClass{"SelectingScroll"};

void SelectingScroll::SetItems(const std::vector<IScrollSelectable*>& newItems)
{
    selectables.assign(newItems.begin(), newItems.end());
    selected = newItems.empty() ? -1 : 0;
    std::vector<LayoutRect*> rects;
    for (const IScrollSelectable* item : newItems)
        rects.push_back(item->GetTransform());
    SetRow(std::move(rects));
    ScrollAllItems();
}

void SelectingScroll::SetSelectedItem(const IScrollSelectable* item)
{
    const auto found = std::ranges::find_if(selectables, [&](const auto& other) { return other == item; });
    if (found == selectables.end())
        return;
    const int index = static_cast<int>(found - selectables.begin());
    Select(index, false);
    GlideTo(index);
}

void SelectingScroll::Passed(int index)
{
    Select(index, true);
}

void SelectingScroll::Select(int index, bool callOnClick)
{
    const int before = std::exchange(selected, index);
    if (before >= 0 && before != index && selectables[before])
        selectables[before]->SetSelected(false, false);
    if (selectables[index])
        selectables[index]->SetSelected(true, callOnClick);
}
