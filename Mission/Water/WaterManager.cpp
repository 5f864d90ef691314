/*
 * Keeps the water areas of loaded locations and tells how deep a point is in them. PostResolved
 * checks the offsets and may listen for scene loads, after which a location's WaterHelper hands
 * its bounds to AddBounds. The position queries go through FindBounds, so the first living area
 * that contains the point decides.
 */
#include "Mission/Water/WaterManager.h"

#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/Water/WaterHelper.h"

static const ComponentClass<WaterManager> componentClass{"WaterManager", Singleton};

void WaterManager::Describe(Fields& fields)
{
    fields("walkOffset", walkOffset)("getOutOffset", getOutOffset)("swimOffset", swimOffset);
    fields("underwaterOffset", underwaterOffset)("findWaterOnStart", findWaterOnStart);
}

void WaterManager::PostResolved()
{
    // Equal offsets pass, and so do the defaults of zero. getOutOffset is not compared with the
    // others.
    if (walkOffset > swimOffset || swimOffset > underwaterOffset)
        throw std::runtime_error("WaterManager: incorrect offset parameters");
    if (findWaterOnStart)
        loadSceneManager->AddListener<LoadSceneEvent>(this, &WaterManager::OnSceneLoad);
}

void WaterManager::OnSceneLoad(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType != SceneType::Location)
        return;
    const auto* helper = Scenes::FindComponent<WaterHelper>();
    if (!helper)
        return;
    for (const Ref<WaterBounds>& bounds : helper->bounds)
    {
        AddBounds(*bounds);
        // Only the object is switched off. The area keeps answering, since FindBounds asks whether
        // it exists, not whether it is active.
        bounds->Object().SetActive(false);
    }
}

void WaterManager::AddBounds(IWaterBounds& bounds)
{
    // Those of a location that was left.
    std::erase_if(waterAreas, [](const Ref<IWaterBounds>& area) { return !area; });
    waterAreas.push_back(&bounds);
}

const IWaterBounds* WaterManager::FindBounds(const Vector3& position) const
{
    for (const Ref<IWaterBounds>& area : waterAreas)
        if (const IWaterBounds* bounds = area.Get(); bounds && bounds->Contains(position))
            return bounds;
    return nullptr;
}

WaterInteractionType WaterManager::GetWaterInteractionType(const Vector3& position, float& waterHeight) const
{
    waterHeight = 0.0f;
    const IWaterBounds* bounds = FindBounds(position);
    // GetWaterInteraction has to run before the comparison, as it sets waterHeight.
    if (!bounds || !bounds->GetWaterInteraction(position, waterHeight) || position.y > waterHeight - walkOffset)
        return WaterInteractionType::None;
    if (position.y > waterHeight - swimOffset)
        return WaterInteractionType::Walking;
    return position.y > waterHeight - underwaterOffset ? WaterInteractionType::Swiming
                                                       : WaterInteractionType::Underwater;
}

bool WaterManager::GetWaterLevelWithSwimOffset(const Vector3& position, float& waterHeight) const
{
    waterHeight = 0.0f;
    const IWaterBounds* bounds = FindBounds(position);
    if (!bounds)
        return false;
    bounds->GetWaterInteraction(position, waterHeight);
    // Gives the height at which swimming begins: a surface at 10 and an offset of 1.5 make 8.5.
    waterHeight -= swimOffset;
    return true;
}

void WaterManager::ToggleUnderwaterEffect(bool status)
{
    // Repeated calls with the same status end here, so the effect hears only of changes.
    if (status == currentUnderwaterEffectStatus)
        return;
    currentUnderwaterEffectStatus = status;
    underwaterVisualEffect->ToggleUnderwaterEffect(status);
}
