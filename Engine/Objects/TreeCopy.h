#pragma once

#include "Engine/Maths/Quaternion.h"

#include <memory>

class SceneObject;

// Copies an object with all below it.
class TreeCopy
{
public:
    // Without a pose the copy keeps its source's local one.
    static SceneObject& Make(const SceneObject& source, SceneObject* parent, const Vector3* position,
                             const Quaternion* rotation);

    // A copy with its source's name that is in no scene yet.
    static std::unique_ptr<SceneObject> MakeDetached(const SceneObject& source);

private:
    static std::unique_ptr<SceneObject> MakeObjects(const SceneObject& source);
    static void CopyFields(const SceneObject& source);
    static void ForgetTwins(const SceneObject& source);
};
