#pragma once

#include "Engine/World.h"

class NavSurface;
class PathRequest;

// Works on the paths that were asked for.
class NavigationSystem final : public EngineSystem
{
public:
    ~NavigationSystem() override;

    static void Add(PathRequest& request);
    static void Remove(PathRequest& request);

    void BeginFrame() override;

private:
    static NavSurface* SurfaceFor(const PathRequest& request);

    static inline std::vector<PathRequest*> waiting; // the first one is being worked on
    static inline bool isFirstStarted = false;
};
