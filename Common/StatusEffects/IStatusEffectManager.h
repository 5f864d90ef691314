#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Vector.h"

#include <string>
#include <string_view>
#include <vector>

// Fire, frost and the like on any entity. Effects go by their names, see StatusEffectType.
class IStatusEffectManager : public virtual IBean
{
public:
    virtual void AddStatus(std::string_view effectType, int targetID, int ownerID, const Vector3& effectPos) = 0;
    virtual void RemoveAllTargetStatusEffects(int targetID) = 0;

    // Replaces what is in the list.
    virtual void GetStatuses(int id, std::vector<std::string>& statuses) const = 0;
    virtual bool IsThisStatusActive(int id, std::string_view effectType) const = 0;
};
