#pragma once

#include "Bindero/Core/IBean.h"
#include "Global/LoadScene/GameModeType.h"

#include <string>
#include <string_view>

// A stored boolean: the tutorial has been begun.
inline constexpr std::string_view TutorialIsPassedKey = "TutorialIsPassedKey";

// Runs game modes, each of which is a mission in a location.
class IGameModeManager : public virtual IBean
{
public:
    // From the menu into the game: the tutorial at first, the open city afterwards.
    virtual void ContinueGame() = 0;

    virtual void RunGameMode(std::string_view modeType) = 0;
    virtual const std::string& CurrentGameMode() const = 0;
};
