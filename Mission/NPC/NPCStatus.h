#pragma once

#include "Engine/Maths/Scalar.h"
#include "Mission/UniversalDialing/HitReceiver/LastHit.h"

#include <algorithm>
#include <vector>

class NPCInfo;

// One character, living or dead. It goes with the character from owner to owner.
class NPCStatus
{
public:
    NPCStatus(int npcID, const NPCInfo& npcInfo, float currentHP)
        : npcID(npcID), npcInfo(&npcInfo), currentHP(currentHP)
    {
        attackers.reserve(5);
    }

    // -1 for nobody. His own limbs don't count.
    void AttackedByID(int id)
    {
        if (id == -1 || id == npcID)
            return;
        std::erase(attackers, id);
        attackers.push_back(id);
    }
    bool IsWasAttackedByID(int id) const { return std::ranges::find(attackers, id) != attackers.end(); }
    int LastAttackerID() const { return attackers.empty() ? -1 : attackers.back(); }

    // 0 to 1.
    float FreezeAmount() const { return freezeAmount; }
    void SetFreezeAmount(float amount) { freezeAmount = Clamp01(amount); }

    int npcID;
    const NPCInfo* npcInfo;
    float currentHP;
    float currentEqulibriumPoints = 0.0f; // a blow that takes the last one knocks down
    bool isDead = false;
    LastHit lastHit;
    double npcDieTime = 0.0; // game time; a dead body that is pushed again stays longer

private:
    std::vector<int> attackers; // the latest last
    float freezeAmount = 0.0f;
};
