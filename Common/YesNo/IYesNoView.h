#pragma once

#include "Common/PanelManager/IView.h"

#include <functional>
#include <string>
#include <string_view>

class Sprite;

struct YesNoViewButtonConfig
{
    std::string buttonTextKey;
    bool isHighlight = false;
    Sprite* buttonSprite = nullptr;
    std::function<void()> clickAction;
};

struct YesNoViewConfig
{
    YesNoViewButtonConfig firstButtonConfig;
    YesNoViewButtonConfig secondButtonConfig; // also what the back button does
    Sprite* topImage = nullptr;
    std::string messageKey;
};

// Asks a question with two answers.
class IYesNoView : public virtual IView
{
public:
    virtual void OpenWithSpecificConfig(const YesNoViewConfig& config) = 0;
    virtual void OpenWithStandardConfig(std::string_view messageKey, std::function<void()> yesAction,
                                        std::function<void()> noAction) = 0;

    // The same in the middle of play. It may come up under his thumb, so an answer doesn't count at once.
    virtual void Interrupt(std::string_view messageKey, std::function<void()> yesAction,
                           std::function<void()> noAction) = 0;

    // Both stay for the next time that it opens with the standard.
    virtual void SetConfig(std::string_view messageKey, std::function<void()> yesAction,
                           std::function<void()> noAction) = 0;
    virtual void SetConfig(const YesNoViewConfig& config) = 0;
};
