#include "Shaders/Sky/SkyRenderFeature.h"

#include "Engine/Log/Log.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Picture/Sky.h"

#include <utility>

void SkyRenderFeature::Describe(Fields& fields)
{
    fields("injectionPoint", injectionPoint)("lowestQuality", lowestQuality);
}

void SkyRenderFeature::Collect(const Camera& camera, std::vector<RenderPass*>& passes)
{
    const Sky* sky = Sky::Instance();
    if (Picture::QualityLevel() < lowestQuality || !sky || sky->NearCamera() != &camera)
        return;
    if (!IsComplete() || !Prepare(camera, *sky))
        return;
    SetEvent(injectionPoint);
    passes.push_back(this);
}

bool SkyRenderFeature::Require(bool hasAll, const std::string& message)
{
    if (!hasAll && !std::exchange(hasWarned, true))
        Log::Warning("{}", message);
    return hasAll;
}
