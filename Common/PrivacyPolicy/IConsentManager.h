#pragma once

// Asks for the player's consent at the first start, then leads into the menu.
class IConsentManager
{
public:
    virtual ~IConsentManager() = default;
    virtual void Init() = 0;
};
