#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Quaternion.h"
#include "Global/LoadScene/GameModeType.h"

#include <optional>
#include <string>
#include <string_view>

// A stored boolean: the tutorial has been begun.
inline constexpr std::string_view TutorialIsPassedKey = "TutorialIsPassedKey";

// Where the player stands when he comes to a location.
struct ArrivalPoint
{
    Vector3 position;
    Quaternion rotation;
};

// Runs game modes, each of which is a mission in a location.
class IGameModeManager : public virtual IBean
{
public:
    // From the menu into the game: the tutorial at first; afterwards where the player was last, or the open city.
    virtual void ContinueGame() = 0;

    // Whether there is such a mode and its scenes are on the device. Asking starts the download of those that aren't.
    virtual bool IsGameModeReady(std::string_view modeType) = 0;

    // Without an arrival point the player comes to where the location puts everybody.
    virtual void RunGameMode(std::string_view modeType, const std::optional<ArrivalPoint>& arrivalPoint = {}) = 0;

    // Of the current mode.
    virtual const std::optional<ArrivalPoint>& GetArrivalPoint() const = 0;
    virtual const std::string& CurrentGameMode() const = 0;
};
