#pragma once

#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Interface/Text.h"
#include "Engine/Interface/WidgetEvent.h"

class TabGroup;

// One of several buttons of which one is chosen. It stands among the children of its TabGroup.
class Tab final : public Component, public IPointerClickHandler
{
public:
    void SetChosen(bool chosen);
    void PointerClick(Pointer& pointer) override;
    void Describe(Fields& fields) override;

private:
    Ref<SceneObject> mark; // seen while it is chosen
    Ref<Graphic> label;    // words or an icon
    Colour colour = Colour::White;
    Colour chosenColour = Colour::White;
};

// A row of tabs. Each shows a panel, or only says that it was chosen.
class TabGroup final : public Component
{
public:
    // The index of the tab, chosen by a finger or by code; never told when it stays equal.
    WidgetEvent<int> onChanged;

    int Chosen() const { return chosen; }
    void Choose(int index);

    void SwitchedOn() override { Show(); }
    void Describe(Fields& fields) override;

private:
    friend class Tab;
    int IndexOf(const Tab& tab) const;
    void Show() const;

    std::vector<Ref<SceneObject>> panels; // in the order of the tabs; may be none
    int chosen = 0;
};
