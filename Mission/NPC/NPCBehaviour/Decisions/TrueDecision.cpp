/*
 * Answers yes for any character, so a transition can go without a condition.
 */
#include "Mission/NPC/NPCBehaviour/NPCDecision.h"

namespace
{
class TrueDecision final : public NPCDecision
{
public:
    bool GetDecision(BinderoContext&, NPCBehaviourController&) const override { return true; }
};
const AssetClass<TrueDecision> assetClass{"TrueDecision"};
}
