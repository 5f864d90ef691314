#include "Global/RemoteConfig/GameBalanceManager.h"

static const ComponentClass<GameBalanceManager> componentClass{"GameBalanceManager", Singleton};
