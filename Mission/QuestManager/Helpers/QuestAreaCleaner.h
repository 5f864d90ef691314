#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Mission/QuestManager/Helpers/Helper.h"

// Makes room for what a quest puts into the city.
class QuestAreaCleaner final : public Helper
{
public:
    // Where to look for things in the way.
    void SetLayerMask(LayerMask mask) { checkLayerMask = mask; }

    // Whoever owns what is found there moves or removes it.
    void Clear(const Vector3& worldPos, float radius);

private:
    LayerMask checkLayerMask;
    std::vector<int> foundedId;
};
