#include "Common/StatusEffects/TickingStatusEffectController.h"

std::unique_ptr<IStatusEffectController> TelekineticStatusEffectInfo::GetController() const
{
    return std::make_unique<TickingStatusEffectController<TelekineticStatusEffectInfo, TelekineticStatusEffectStuff>>();
}
