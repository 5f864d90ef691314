/*
 * Registers the boss graph and its states under their asset names.
 */
#include "Mission/Boss/BossBehaviour/BossBehaviourGraph.h"

static const AssetClass<BossBehaviourGraph> graphClass{"BossBehaviourGraph"};
static const AssetClass<BossBehaviourState> stateClass{"BossBehaviourState"};
