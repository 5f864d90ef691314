#pragma once

#include "Bindero/Core/IBean.h"
#include "Global/LoadScene/SceneEvents.h"

#include <string>
#include <string_view>

// Loads scenes behind the loading screen and tells everybody about it. One mission and one location are loaded at a
// time; another one takes its place.
class ILoadSceneManager : public virtual IBean, public IEventController<SceneEvent, SceneEventParametrs>
{
public:
    // Whether a scene can be loaded now. Asking starts the download of one that isn't on the device.
    virtual bool IsSceneReady(std::string_view sceneName) = 0;

    virtual bool IsAnyMissionSceneLoaded() const = 0;
    virtual bool IsAnyMissionSceneLoaded(std::string& missionSceneName) const = 0;
    virtual bool IsMissionSceneLoaded(std::string_view sceneName) const = 0;
    virtual bool IsLocationSceneLoaded(std::string_view sceneName) const = 0;
    virtual bool IsAnyLocationSceneLoaded() const = 0;

    // Does nothing for the mission or location that is already loaded.
    virtual void LoadScene(std::string_view sceneName, SceneLoadMode loadMode, bool activateAfterLoad) = 0;
    virtual void UnloadScene(std::string_view sceneName) = 0;

    // Empty when there is none.
    virtual const std::string& GetCurrentLocationName() const = 0;
};
