/*
 * Reports every bundle as not downloaded and hands out a null asset or an empty scene name.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Global/NetworkResources/INetworkResourcesManager.h"

// Downloads nothing.
class StandinNetworkResourcesManager final : public Component, public INetworkResourcesManager
{
public:
    // The float passed by reference is not written, so the caller keeps whatever value it put
    // there.
    bool GetContentBundleDownloadedStatus(std::string_view, float&, bool) override { return false; }
    bool GetSceneBundleDownloadedStatus(std::string_view, float&, bool) override { return false; }
    Asset* GetObjectFromBundle(std::string_view, std::string_view) override { return nullptr; }
    std::string GetSceneFromBundle(std::string_view) override { return {}; }
};
static const ComponentClass<StandinNetworkResourcesManager> componentClass{"StandinNetworkResourcesManager", Singleton};
