#pragma once

#include "Engine/Data/Fields.h"

#include <cstddef>

class ComponentClassInfo;

// What an animated value is at one moment: up to four numbers, or the bytes of something that cannot be mixed.
struct alignas(8) AnimatedValue
{
    std::array<float, 4> numbers{};

    bool operator==(const AnimatedValue&) const = default;
};

// One value of an object below the animator, over time.
//
//     {"object": "Panel/Icon", "field": "Image.colour", "keys": [[0, "#ffffff00"], [0.3, "#ffffff"]]}
//
// The field is the "position", "rotation", "scale" or "active" flag of the object itself, or any that the class of a
// component describes. Numbers change smoothly, everything else at its time.
class AnimationTrack
{
public:
    enum class Target
    {
        Position,
        Rotation, // as Euler angles, so that full turns are possible
        Scale,
        Active,
        Component
    };

    std::string object; // path below the animator, or a name at any depth; empty for its own object
    Target target = Target::Position;
    const ComponentClassInfo* component = nullptr;
    const FieldList::Field* field = nullptr;

    // 0 when values cannot be mixed.
    int FloatCount() const { return static_cast<int>(curves.size()); }

    AnimatedValue Evaluate(float time) const;

    friend bool ReadField(const DataValue& value, AnimationTrack& track, DataReader& reader);

private:
    struct Step
    {
        float time;
        AnimatedValue value;
    };

    bool ReadTarget(const std::string& text, DataReader& reader);
    bool ReadKeys(const DataValue& value, DataReader& reader);
    const FieldType& Type() const;

    std::vector<Curve> curves; // one a number
    std::vector<Step> steps;   // of what cannot be mixed
};
