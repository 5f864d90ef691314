#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

#include <vector>

NAMED_ENUM(BfSourceType, PlayerPoliceAttention = 0, PlayerShoot = 1, PlayerShootHit = 2, NPCShoot = 3, Explosion = 4,
           PlayerInDangerArea = 5)

// One noise of a battlefield.
struct BattlefieldMemberInfo
{
    int memberID = -1; // who made it
    BfSourceType sourceType = BfSourceType::PlayerPoliceAttention;
    Vector3 initCenter;
    float initRadius = 0.0f;
};

// Gathers the noise of fights, so that others can react.
class IBattlefieldManager : public virtual IBean
{
public:
    virtual void RegisterSource(int creatorID, BfSourceType sourceType, const Vector3& point, float radius) = 0;

    // Adds to the list. Fails when there is no such battlefield.
    virtual void GetBattlefieldMembers(int battlefieldID, std::vector<BattlefieldMemberInfo>& members) const = 0;

    // Nobody fights there: the player only walks where he shouldn't. Fails like the one before.
    virtual bool IsOnlyTrespass(int battlefieldID) const = 0;
    virtual void ResetAllBattlefields() = 0;
    virtual int GetBattlefieldsCount() const = 0;
};
