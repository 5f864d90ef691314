#include "Global/CanvasManager/AndroidSafeArea.h"

#include "Engine/Device/Device.h"
#include "Engine/Window/Screen.h"

Rect AndroidSafeArea::GetSafeArea()
{
    const ScreenInsets& insets = Device::Facts().insets;
    return {insets.left, insets.bottom, Screen::Width() - insets.left - insets.right,
            Screen::Height() - insets.top - insets.bottom};
}
