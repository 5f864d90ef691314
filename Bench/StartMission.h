#pragma once

#include "Bindero/Core/GlobalContext.h"
#include "Engine/World.h"
#include "Global/LoadScene/GameModeType.h"
#include "Global/LoadScene/IGameModeManager.h"

// From the menu into the city, until the player stands there and everything around him has come.
inline void StartMission(World& world)
{
    world.LoadScene("Menu");
    GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode(GameModeType::GlobalGame);
    world.Run(8.0f);
}
