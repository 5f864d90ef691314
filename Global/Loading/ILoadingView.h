#pragma once

#include "Common/PanelManager/IView.h"

#include <string>

class Texture;

class ILoadingView : public virtual IView
{
public:
    // An empty text hides it.
    virtual void SetHint(const std::string& text) = 0;
    virtual void SetLoadingPercent(float percent) = 0;

    // What is none or empty is hidden.
    virtual void SetContent(Texture* background, Texture* item, const std::string& itemName,
                            const std::string& itemDescription) = 0;
    virtual void SetupSlider(float min, float max) = 0;
};
