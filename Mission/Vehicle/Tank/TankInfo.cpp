#include "Mission/Vehicle/Tank/TankInfo.h"

static const AssetClass<TankInfo> assetClass{"TankInfo"};
