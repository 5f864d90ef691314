#pragma once

#include "Engine/Picture/RenderFeature.h"

class Sky;

// Base of the effects that the sky has on the picture of its near camera. Where there is no sky, and on lower levels of
// quality, they cost nothing.
class SkyRenderFeature : public RenderFeature, public RenderPass
{
public:
    void Collect(const Camera& camera, std::vector<RenderPass*>& passes) final;
    void Describe(Fields& fields) override;

protected:
    explicit SkyRenderFeature(Event injectionPoint) : injectionPoint(injectionPoint) {}

    // Tells the log, once, what is missing.
    bool Require(bool hasAll, const std::string& message);

    // Whether its material and all else that it needs are there.
    virtual bool IsComplete() = 0;

    // For this picture. False when there is nothing to see of it.
    virtual bool Prepare(const Camera& camera, const Sky& sky) = 0;

private:
    Event injectionPoint;
    int lowestQuality = 0; // see PictureSettings
    bool hasWarned = false;
};
