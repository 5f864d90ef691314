#include "Common/Ability/BaseAbilityParametrs.h"

// Nothing to set.
class TelekinesisAbilityParametrs final : public BaseAbilityParametrs
{
};
static const AssetClass<TelekinesisAbilityParametrs> assetClass{"TelekinesisAbilityParametrs"};
