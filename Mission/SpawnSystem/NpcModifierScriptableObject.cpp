/*
 * Registers the asset class under the name by which data refers to it.
 */
#include "Mission/SpawnSystem/NpcModifierScriptableObject.h"

static const AssetClass<NpcModifierScriptableObject> assetClass{"NpcModifierScriptableObject"};
