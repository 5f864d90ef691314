#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

// The bodies of those who died in a special way: burnt or frozen, for instance.
class NPCSpecialRagdolls final : public Asset
{
public:
    struct NPCSpecialRagdoll
    {
        DamageType damageType = DamageType::Simple;
        Ref<SceneObject> specialModelPrefab;
        Ref<SceneObject> specialRagdollPrefab;

        void Describe(Fields& fields)
        {
            fields("damageType", damageType)("specialModelPrefab", specialModelPrefab)("specialRagdollPrefab",
                                                                                       specialRagdollPrefab);
        }
    };

    // None when there is nothing special about this damage.
    SceneObject* GetSpecialModel(DamageType damageType) const;
    SceneObject* GetSpecialRagdoll(DamageType damageType) const;

    void Describe(Fields& fields) override;

    std::vector<NPCSpecialRagdoll> specialRagdolls;
};
