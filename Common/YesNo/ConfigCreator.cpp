#include "Common/YesNo/ConfigCreator.h"

YesNoViewConfig ConfigCreator::CreateConfig(std::string_view yesText, std::function<void()> yesButtonAction,
                                            bool yesButtonHighlight, Sprite* yesButtonIcon, std::string_view noText,
                                            std::function<void()> noButtonAction, bool noButtonHighlight,
                                            Sprite* noButtonIcon, std::string_view messageKey, Sprite* topIcon)
{
    return {.firstButtonConfig = {std::string(yesText), yesButtonHighlight, yesButtonIcon, std::move(yesButtonAction)},
            .secondButtonConfig = {std::string(noText), noButtonHighlight, noButtonIcon, std::move(noButtonAction)},
            .topImage = topIcon,
            .messageKey = std::string(messageKey)};
}

YesNoViewConfig ConfigCreator::CreateConfig(std::string_view yesText, std::function<void()> yesButtonAction,
                                            bool yesButtonHighlight, std::string_view noText,
                                            std::function<void()> noButtonAction, bool noButtonHighlight,
                                            std::string_view messageKey)
{
    return CreateConfig(yesText, std::move(yesButtonAction), yesButtonHighlight, nullptr, noText,
                        std::move(noButtonAction), noButtonHighlight, nullptr, messageKey, nullptr);
}

YesNoViewConfig ConfigCreator::CreateConfig(std::string_view yesText, std::function<void()> yesButtonAction,
                                            bool yesButtonHighlight, std::string_view messageKey)
{
    return CreateConfig(yesText, std::move(yesButtonAction), yesButtonHighlight, "", nullptr, false, messageKey);
}
