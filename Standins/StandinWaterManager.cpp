/*
 * Answers water queries as if the level were dry, and ignores added bounds and the underwater
 * effect.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Water/IWaterManager.h"

// All is dry.
class StandinWaterManager final : public Component, public IWaterManager
{
public:
    // Leaves the float reference unwritten, as GetWaterLevelWithSwimOffset does, so a caller must
    // set it beforehand or not read it.
    WaterInteractionType GetWaterInteractionType(const Vector3&, float&) const override { return {}; }
    bool IsInWater(const Vector3&) const override { return false; }
    void AddBounds(IWaterBounds&) override {}
    bool GetWaterLevelWithSwimOffset(const Vector3&, float&) const override { return false; }
    void ToggleUnderwaterEffect(bool) override {}
    float GetOutOffset() const override { return 0.0f; }
};
static const ComponentClass<StandinWaterManager> componentClass{"StandinWaterManager", Singleton};
