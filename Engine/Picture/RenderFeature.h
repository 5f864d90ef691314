#pragma once

#include "Engine/Data/Assets.h"
#include "Engine/Picture/ShaderValues.h"

#include <string>
#include <vector>

class Camera;
class CameraPicture;

// Something that a feature draws into the picture of one camera.
class RenderPass
{
public:
    // When. The numbers are stored in data files.
    NAMED_MEMBER_ENUM(Event, AfterOpaque = 300, AfterSky = 400, BeforeTransparents = 450, AfterTransparents = 500,
                      BeforePostProcessing = 550, AfterPostProcessing = 600)

    virtual ~RenderPass() = default;

    Event GetEvent() const { return event; }
    void SetEvent(Event newEvent) { event = newEvent; }

    virtual void Draw(CameraPicture& picture) = 0;

private:
    Event event = Event::AfterOpaque;
};

// Adds passes to the pictures of cameras. Those listed in Content/Settings/Picture.json come first, in their order,
// then those that code adds.
class RenderFeature : public Asset
{
public:
    // Asked for every camera and frame. Adds what shall be drawn, or nothing. Passes are kept by the feature.
    virtual void Collect(const Camera& camera, std::vector<RenderPass*>& passes) = 0;

    // Whether cameras without features do without it.
    virtual bool IsEffect() const { return true; }

    static void Add(RenderFeature& feature) { added.push_back(&feature); }
    static void Remove(RenderFeature& feature) { std::erase(added, &feature); }

    static const std::vector<RenderFeature*>& All();

private:
    friend class Picture;
    static inline std::vector<RenderFeature*> added;
};
