#pragma once

#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Interface/Selectable.h"
#include "Engine/Interface/Text.h"
#include "Engine/Interface/WidgetEvent.h"

#include <string>
#include <vector>

// Shows the chosen one of several options, and the others when it is clicked.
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

    // The list, above all else, with a dark ground behind it that closes it.
    void Open();
    void Close();
    bool IsOpen() const;

    void PointerClick(Pointer& pointer) override;
    void Describe(Fields& fields) override;

private:
    std::vector<std::string> options;
    int value = 0;
    Ref<Text> caption;
    Ref<SceneObject> list; // an inactive child that is copied for each opening
    Ref<SceneObject> openList;
};
