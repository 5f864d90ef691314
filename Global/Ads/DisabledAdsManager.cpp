#include "Global/Ads/DisabledAdsManager.h"

#include "Engine/Objects/ComponentClass.h"

static const ComponentClass<DisabledAdsManager> componentClass{"DisabledAdsManager", Singleton};
