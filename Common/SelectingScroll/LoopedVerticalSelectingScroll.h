#pragma once

#include "Common/Database/ShopCategory.h"
#include "Common/SelectingScroll/CentreScroll.h"

// A column of buttons. The one that a finger leaves in the centre is clicked.
class LoopedVerticalSelectingScroll final : public CentreScroll
{
public:
    LoopedVerticalSelectingScroll() : CentreScroll(ScrollDirection::Vertical) {}

    // They lie below this object.
    void SetItems(const std::vector<LayoutRect*>& items) { SetRow(items); }
    bool Holds(const std::vector<LayoutRect*>& items) const { return IsRow(items); }
    void SetSelectedItem(const LayoutRect* item) { GlideTo(IndexOf(item)); }

    // The item whose TypeButton has the category, unless the column is held.
    void SetSelectedCategory(ShopCategory category);
    void SetCurrentItem(int index) { GlideTo(index); }
    void ClearItems() { SetRow({}); }

    void Describe(Fields& fields) override;

    bool dragable = true; // a step of the tutorial may hold it

private:
    void Passed(int) override {}
    void Chosen(int index) override;
    bool CanDrag() const override { return dragable; }
};
