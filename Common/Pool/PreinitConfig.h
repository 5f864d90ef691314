#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Objects/SceneObject.h"

#include <vector>

// Copies that a pool makes at its start.
struct PreinitInfo
{
    Ref<SceneObject> prototype;
    int count = 0;

    void Describe(Fields& fields) { fields("prototype", prototype)("count", count); }
};

class PreinitConfig final : public Asset
{
public:
    void Describe(Fields& fields) override { fields("preinitList", preinitList); }

    std::vector<PreinitInfo> preinitList;
};
