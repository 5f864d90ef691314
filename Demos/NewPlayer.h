#pragma once

#include "Demos/Bean.h"
#include "Engine/Data/ContentFiles.h"
#include "Global/LoadScene/ILoadSceneManager.h"

// For demos that are about something else: the first start leads into the city as it is later.
inline void LeaveOutTutorial()
{
    ContentFiles::Define("Scenes/TutorialMission", ContentFiles::Read("Scenes/Mission0"));
    ContentFiles::Define("Tutorial/Tutorial", ContentFiles::Read("Tutorial/Lessons"));
    ContentFiles::Define("Tutorial/FirstNeeds", "{}");
}

// In whichever mode: the first start is one of its own.
inline bool IsInCity()
{
    return Bean<ILoadSceneManager>().IsLocationSceneLoaded("MainLocation");
}
