#pragma once

#include "Engine/Data/ContentFiles.h"

// For demos that are about something else: the first start leads into the city as it is later.
inline void LeaveOutTutorial()
{
    ContentFiles::Define("Scenes/TutorialMission", ContentFiles::Read("Scenes/Mission0"));
    ContentFiles::Define("Tutorial/Tutorial", ContentFiles::Read("Tutorial/Lessons"));
    ContentFiles::Define("Tutorial/FirstNeeds", "{}");
}
