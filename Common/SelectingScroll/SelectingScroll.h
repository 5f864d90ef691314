#pragma once

#include "Common/SelectingScroll/CentreScroll.h"

// An item of a SelectingScroll.
class IScrollSelectable : public virtual Tracked
{
public:
    // callOnClick: also does what a click on it does.
    virtual void SetSelected(bool isSelected, bool callOnClick) = 0;
    virtual LayoutRect* GetTransform() const = 0;
};

// Selects the item that stands in the centre, also while it is dragged.
class SelectingScroll final : public CentreScroll
{
public:
    SelectingScroll() : CentreScroll(ScrollDirection::Horizontal) {}

    // The items lie below this object. The first one is current, but isn't told; the row glides to it from its end.
    void SetItems(const std::vector<IScrollSelectable*>& newItems);
    void SetSelectedItem(const IScrollSelectable* item);
    void ClearItems() { SetItems({}); }

private:
    void Passed(int index) override;
    void Chosen(int) override {}
    void Select(int index, bool callOnClick);

    std::vector<Ref<IScrollSelectable>> selectables;
    int selected = -1;
};
