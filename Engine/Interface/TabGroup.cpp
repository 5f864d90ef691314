/*
 * Keeps one tab of a group chosen and shows the panel with the same index. A click on a Tab finds
 * its group, which looks up the tab's index and passes it to Choose; Show then updates tabs and
 * panels.
 */
#include "Engine/Interface/TabGroup.h"

static const ComponentClass<Tab> tabClass{"Tab"};
static const ComponentClass<TabGroup> componentClass{"TabGroup"};

void Tab::Describe(Fields& fields)
{
    fields("mark", mark)("label", label)("colour", colour)("chosenColour", chosenColour);
}

void Tab::SetChosen(bool chosen)
{
    if (mark && mark->IsActive() != chosen)
        mark->SetActive(chosen);
    if (label)
        label->SetColour(chosen ? chosenColour : colour);
}

void Tab::PointerClick(Pointer&)
{
    if (TabGroup* group = Object().GetInParents<TabGroup>())
        group->Choose(group->IndexOf(*this));
}

void TabGroup::Describe(Fields& fields)
{
    fields("panels", panels)("chosen", chosen)("onChanged", onChanged);
    fields.Operation("Choose", &TabGroup::Choose);
}

void TabGroup::Choose(int index)
{
    if (index == chosen)
        return;
    // Stored and shown before the event, so listeners already find the new state. An index without
    // a panel switches the existing panels off.
    chosen = index;
    Show();
    onChanged.Raise(chosen);
}

int TabGroup::IndexOf(const Tab& tab) const
{
    // Must list the tabs just as Show does, or indices would disagree.
    const std::vector<Tab*> tabs = Object().GetAllInChildren<Tab>(true);
    return static_cast<int>(std::ranges::find(tabs, &tab) - tabs.begin());
}

void TabGroup::Show() const
{
    int index = 0;
    for (Tab* tab : Object().GetAllInChildren<Tab>(true))
        tab->SetChosen(index++ == chosen);
    for (size_t i = 0; i < panels.size(); ++i)
        if (panels[i] && panels[i]->IsActive() != (static_cast<int>(i) == chosen))
            panels[i]->SetActive(static_cast<int>(i) == chosen);
}
