#pragma once

#include "Common/YesNo/IYesNoView.h"

namespace ConfigCreator
{
YesNoViewConfig CreateConfig(std::string_view yesText, std::function<void()> yesButtonAction, bool yesButtonHighlight,
                             std::string_view noText, std::function<void()> noButtonAction, bool noButtonHighlight,
                             std::string_view messageKey);

YesNoViewConfig CreateConfig(std::string_view yesText, std::function<void()> yesButtonAction, bool yesButtonHighlight,
                             Sprite* yesButtonIcon, std::string_view noText, std::function<void()> noButtonAction,
                             bool noButtonHighlight, Sprite* noButtonIcon, std::string_view messageKey,
                             Sprite* topIcon);

// The second button is there without words.
YesNoViewConfig CreateConfig(std::string_view yesText, std::function<void()> yesButtonAction, bool yesButtonHighlight,
                             std::string_view messageKey);
}
