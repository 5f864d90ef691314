#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/Topologies/ITopology.h"

#include <string_view>

// Places that hurt whoever stands in them, see VoidZoneType. An empty type makes none.
class IVoidZoneManager : public virtual IBean
{
public:
    virtual void CreateVoidZone(int initiatorId, std::string_view voidZoneType, const ITopology& topology) = 0;
    virtual void CreateRoundVoidZone(int initiatorID, std::string_view voidZoneType, const Vector3& point,
                                     float radius) = 0;
    virtual void CreateBoxVoidZone(int initiatorID, std::string_view voidZoneType, const Vector3& point,
                                   const Quaternion& rotation, const Vector3& size) = 0;

    // Round, on the ground, with further effects all over it.
    virtual void CreateMultyEffectVoidZone(int initiatorID, std::string_view voidZoneType, const Vector3& point,
                                           float radius) = 0;
};
