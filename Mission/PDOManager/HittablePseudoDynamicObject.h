#pragma once

#include "Mission/PDOManager/PseudoDynamicObject.h"

// A prop that breaks when it was hit often enough.
class HittablePseudoDynamicObject : public PseudoDynamicObject
{
public:
    struct PDOHitEffect
    {
        DamageType damageType = DamageType::Simple;
        std::string hitEffect;
        std::string soundEffect;

        void Describe(Fields& fields)
        {
            fields("damageType", damageType)("hitEffect", hitEffect)("soundEffect", soundEffect);
        }
    };

    void SetUpPDO(int newId, const PDOServices& newServices) override;
    PDOType GetPDOType() const override { return PDOType::Hittable; }
    void Hit(const HitParams& hitParams) override;

    void Describe(Fields& fields) override;

protected:
    void ResetPDO() override;

    // It is gone until its sector is switched on the next time.
    virtual void OnPDODestroy() { TogglePDO(false); }

    int LastHitID() const { return lastHitID; }

private:
    void Repair();

    float maxHP = 0.0f; // set by designers, as the next two
    bool dynamicOnHit = false;
    std::vector<PDOHitEffect> hitEffects;

    float currentHP = 0.0f;
    bool isDestroyed = false;
    int lastHitID = -1; // who hit it
};
