#pragma once

#include "Global/Localization/LocalizedFont.h"

// Translates the Text on its object, which holds the key, into the language of the game.
class LocalizedText final : public LocalizedFont
{
public:
    const std::string& GetText() const { return UiText().GetText(); }

    void PostResolved() override;

private:
    void Refresh() override;

    std::string keyString;
};
