#pragma once

#include "Common/PanelManager/IView.h"
#include "Mission/Tutorial/TutorialScenario.h"

#include <string_view>

class Canvas;
class LayoutRect;

// Lies above all screens: points at an element and says what it is for.
class ITutorialView : public virtual IView
{
public:
    virtual void ToggleDescription(bool status) = 0;
    virtual void TogglePointer(bool status) = 0;
    virtual void SetPointerArea(Canvas& targetCanvas, LayoutRect& target, TutorialPointerType pointerType) = 0;
    virtual void SetAreaDescription(std::string_view description) = 0;
    virtual void ToggleSkipTutorialButton(bool status) = 0;
    virtual void ToggleGameTutorialSkipButton(bool status) = 0;
};
