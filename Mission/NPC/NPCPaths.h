#pragma once

#include "Engine/Navigation/PathRequest.h"

#include <memory>
#include <utility>
#include <vector>

class NPCController;

// Finds ways for characters, one after the other.
class NPCPaths
{
public:
    // Replaces what the character has asked for before.
    void Ask(int id, const Vector3& from, const Vector3& to);
    void Forget(int id);

    // Calls found(id, corners) for each path that is ready.
    template <class Found>
    void Process(Found&& found)
    {
        for (const auto& entry : requests)
            if (entry->id != -1 && !entry->path.IsPending())
                found(std::exchange(entry->id, -1), entry->path.Corners());
    }

private:
    struct Entry
    {
        int id = -1; // -1: free
        PathRequest path;
    };
    std::vector<std::unique_ptr<Entry>> requests;
};
