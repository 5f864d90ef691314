/*
 * Sets up the button of one modification and writes its progress as text, such as 2/5.
 */
#include "Common/WeaponModifications/ModViewHelper.h"

static const ComponentClass<ModViewHelper> componentClass{"ModViewHelper"};

void ModViewHelper::Describe(Fields& fields)
{
    fields("icon", icon)("iconBackground", iconBackground)("progress", progress)("selection", selection);
    // Offers OnPress by name, since nothing in this class calls it.
    fields.Operation("OnPress", &ModViewHelper::OnPress);
}

void ModViewHelper::Init(int newLine, int newRow, const Delegate<int, int>& newOnPress,
                         const Colour& newAvailableColour, const Colour& newUnavailableColour)
{
    line = newLine;
    row = newRow;
    onPressAction = newOnPress;
    availableColor = newAvailableColour;
    unavailableColor = newUnavailableColour;
    // Starts unselected, however the prefab was left. This already uses selection, so that
    // reference must be set before Init.
    SelectionFrameActive(false);
}

void ModViewHelper::UpdateProgress(int current, int maximum)
{
    progress->SetText(std::to_string(current) + "/" + std::to_string(maximum));
}
