#pragma once

#include "Engine/Animation/AnimationTrack.h"
#include "Engine/Objects/Ref.h"

class AnimationClip;
class Component;
class SceneObject;

// The first object of a name at any depth, or none.
SceneObject* FindBelow(const SceneObject& object, std::string_view name);

// The values below one animator that clips change: poses and flags of objects, fields of components. Where no clip says
// anything about a value it goes back to what it was at first.
class AnimatedFields
{
public:
    // Finds what a clip changes and notes how it is now. Clips that are known already are passed over.
    void Bind(SceneObject& root, const AnimationClip& clip);

    // Puts everything back and forgets it.
    void Release();

    bool IsEmpty() const { return targets.empty(); }

    // For each layer, in their order: its clips, then the layer's weight. Then all at once onto the objects.
    void Add(const AnimationClip& clip, float time, float weight);
    void FinishLayer(float weight);
    void Apply();

private:
    struct Target
    {
        const AnimationTrack* track; // one of those that change it
        Ref<SceneObject> object;
        Ref<Component> component;
        AnimatedValue start;
        AnimatedValue value;   // of the layers so far
        AnimatedValue layer;   // of the current one
        AnimatedValue written; // at last
        float weight = 0.0f;   // in the current layer
        bool isAnimated = false;
    };

    struct BoundClip
    {
        const AnimationClip* clip;
        std::vector<int> targets; // one a track, -1 for what isn't there
    };

    int FindTarget(SceneObject& root, const AnimationTrack& track);
    static void* FieldOf(const Target& target);
    static AnimatedValue Read(const Target& target);
    static void Write(const Target& target, const AnimatedValue& value);

    std::vector<Target> targets;
    std::vector<BoundClip> clips;
    std::vector<Ref<Component>> changed;
};
