#pragma once

#include <functional>
#include <memory>
#include <string>

class Camera;
class SceneObject;
struct AdServiceSettings;

// Shows advertisements on surfaces within the scenes.
class InGameAdService
{
public:
    // Of the form that the settings name; none for None.
    static std::unique_ptr<InGameAdService> Create(const AdServiceSettings& settings);

    virtual ~InGameAdService() = default;

    // Tells what each advertisement that the camera has seen has earned, on any thread.
    using Impression = std::function<void(const std::string& currency, double revenue)>;
    virtual void Start(Camera& camera, Impression impression) = 0;

    // Whether an element of the interface is one of its surfaces.
    virtual bool IsPlacement(const SceneObject& element) const = 0;

    // In each frame in which the player's taps are meant for the world.
    virtual void HandleInteractions() = 0;
};
