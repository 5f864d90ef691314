#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/SceneObject.h"

class Material;
struct MapTexture;

// The ground plan of a location that lies under the marks: a model of it, or a picture.
class MapSurface
{
public:
    // The height of the map, far below the city.
    static constexpr float YPosition = -100.0f;

    enum class Kind
    {
        None,
        Flat,
        Mesh
    };
    Kind GetKind() const { return kind; }

    // Replace what was there. They go below the parent and take its layer.
    void ShowModel(const SceneObject& model, SceneObject& parent);
    void ShowPicture(const MapTexture& picture, Material* look, SceneObject& parent);

    // Of what is shown.
    const Vector3& Centre() const { return currentCenter; }
    float Size() const { return currentSize; } // the longer side, metres

private:
    SceneObject& Replace(SceneObject& object, Kind newKind);

    Ref<SceneObject> current;
    Kind kind = Kind::None;
    Vector3 currentCenter;
    float currentSize = 0.0f;
};
