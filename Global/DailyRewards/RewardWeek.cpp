/*
 * Registers RewardWeek and a database of such weeks as asset classes.
 */
#include "Global/DailyRewards/RewardWeek.h"

#include "Common/Database/Database.h"

static const AssetClass<RewardWeek> assetClass{"RewardWeek"};
static const AssetClass<Database<RewardWeek>> databaseClass{"DailyRewardsDatabase"};
