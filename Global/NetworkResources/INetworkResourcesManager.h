#pragma once

#include "Bindero/Core/IBean.h"

#include <string>
#include <string_view>

class Asset;

// Content that is downloaded when it is wanted for the first time.
class INetworkResourcesManager : public virtual IBean
{
public:
    // Whether the bundle is on the device; progress is 0 to 1.
    virtual bool GetContentBundleDownloadedStatus(std::string_view bundleName, float& loadingProgress,
                                                  bool autoStartDownload) = 0;
    virtual bool GetSceneBundleDownloadedStatus(std::string_view sceneBundleName, float& loadingProgress,
                                                bool autoStartDownload) = 0;
    bool GetContentBundleDownloadedStatus(std::string_view bundleName, bool autoStartDownload)
    {
        float progress;
        return GetContentBundleDownloadedStatus(bundleName, progress, autoStartDownload);
    }
    bool GetSceneBundleDownloadedStatus(std::string_view sceneBundleName, bool autoStartDownload)
    {
        float progress;
        return GetSceneBundleDownloadedStatus(sceneBundleName, progress, autoStartDownload);
    }

    template <class T>
    T* GetObjectFromBundle(std::string_view bundleName, std::string_view objectName)
    {
        return dynamic_cast<T*>(GetObjectFromBundle(bundleName, objectName));
    }
    virtual Asset* GetObjectFromBundle(std::string_view bundleName, std::string_view objectName) = 0;

    // The name under which the scene can be loaded.
    virtual std::string GetSceneFromBundle(std::string_view sceneBundleName) = 0;
};
