#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Maths/Vector.h"

#include <string_view>

class SceneObject;

// Markers on the screen that show the way. Those set by a position stay only as long as they are set again in each
// frame.
class ITargetMarkManager : public virtual IBean
{
public:
    // Follows an object, a bit above it.
    virtual void SetDefaultTarget(SceneObject& target, const Vector3& shift = Vector3::Up) = 0;
    virtual void UpdateSetDefaultTargetPoint(const Vector3& point) = 0;
    virtual void ClearDefaultTarget() = 0;

    // One for each target ID. The type is a key of the catalogue.
    virtual void SetTarget(std::string_view targetType, int targetID, const Vector3& position,
                           const Vector3& offset = {}) = 0;
};
