#pragma once

#include "Engine/Interface/Selectable.h"
#include "Engine/Interface/Text.h"
#include "Engine/Interface/WidgetEvent.h"

#include <string>
#include <vector>

class LayoutGroup;

// Shows the chosen one of several options, and all of them when it is clicked.
class Dropdown final : public Selectable, public IPointerClickHandler
{
public:
    // The index of the option, chosen by a finger or by code; never told when it stays equal.
    WidgetEvent<int> onChanged;

    const std::vector<std::string>& Options() const { return options; }
    void ClearOptions();
    void AddOptions(const std::vector<std::string>& added);

    int Value() const { return value; }
    void SetValue(int newValue);

    // The list lies above all else, on a dark ground that closes it. So does the back key.
    void Open();
    void Close();

    void PointerClick(Pointer& pointer) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Describe(Fields& fields) override;

private:
    void ShowValue();
    void KeyPressed(std::string_view key);
    SceneObject& MakeBlocker();
    static void FitList(LayoutRect& rect, const LayoutGroup& rows);

    std::vector<std::string> options;
    int value = 0;
    Ref<Text> caption;

    // Switched off and copied for each opening. The first child of its layout group is copied for each option.
    // What is called "Current" there is shown for the present choice.
    Ref<SceneObject> list;

    Ref<SceneObject> openList;
    Ref<SceneObject> blocker;
};

// A row of an open list.
class DropdownOption final : public Component, public IPointerClickHandler
{
public:
    void Set(Dropdown& newDropdown, int newIndex) { dropdown = &newDropdown, index = newIndex; }
    void PointerClick(Pointer& pointer) override;

private:
    Ref<Dropdown> dropdown;
    int index = 0;
};
