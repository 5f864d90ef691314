#include "Engine/Animation/AnimatedFields.h"

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/SceneObject.h"

#include <cstring>
#include <utility>

SceneObject* FindBelow(const SceneObject& object, std::string_view name)
{
    for (const auto& child : object.Children())
    {
        if (child->Name() == name)
            return child.get();
        if (SceneObject* found = FindBelow(*child, name))
            return found;
    }
    return nullptr;
}

void AnimatedFields::Bind(SceneObject& root, const AnimationClip& clip)
{
    if (clip.Tracks().empty() ||
        std::any_of(clips.begin(), clips.end(), [&](const BoundClip& bound) { return bound.clip == &clip; }))
        return;
    BoundClip bound{&clip, {}};
    for (const AnimationTrack& track : clip.Tracks())
        bound.targets.push_back(FindTarget(root, track));
    clips.push_back(std::move(bound));
}

int AnimatedFields::FindTarget(SceneObject& root, const AnimationTrack& track)
{
    SceneObject* object = track.object.empty() ? &root : root.Find(track.object);
    if (!object)
        object = FindBelow(root, track.object);
    if (!object)
        return -1;
    Component* component = nullptr;
    for (const auto& other : object->Components())
        if (&other->Class() == track.component)
        {
            component = other.get();
            break;
        }
    if (track.component && !component)
        return -1;

    for (size_t i = 0; i < targets.size(); ++i)
        if (targets[i].object == object && targets[i].component == component &&
            targets[i].track->target == track.target && targets[i].track->field == track.field)
            return static_cast<int>(i);

    Target target{&track, object, component};
    target.start = target.value = target.written = Read(target);
    targets.push_back(target);
    return static_cast<int>(targets.size()) - 1;
}

void AnimatedFields::Release()
{
    for (Target& target : targets)
        target.isAnimated = false, target.value = target.start;
    Apply();
    targets.clear();
    clips.clear();
}

void AnimatedFields::Add(const AnimationClip& clip, float time, float weight)
{
    const auto bound = std::find_if(clips.begin(), clips.end(), [&](const auto& other) { return other.clip == &clip; });
    if (bound == clips.end())
        return;
    for (size_t i = 0; i < bound->targets.size(); ++i)
    {
        if (bound->targets[i] < 0)
            continue;
        Target& target = targets[bound->targets[i]];
        const AnimationTrack& track = clip.Tracks()[i];
        const AnimatedValue value = track.Evaluate(time);
        if (track.FloatCount() == 0)
        {
            if (weight >= target.weight)
                target.layer = value;
        }
        else
            for (int k = 0; k < track.FloatCount(); ++k)
                target.layer.numbers[k] =
                    (target.weight == 0.0f ? 0.0f : target.layer.numbers[k]) + value.numbers[k] * weight;
        target.weight += weight;
    }
}

void AnimatedFields::FinishLayer(float layerWeight)
{
    for (Target& target : targets)
    {
        if (target.weight <= 0.0f)
            continue;
        const float share = std::min(target.weight, 1.0f) * layerWeight;
        for (int k = 0; k < target.track->FloatCount(); ++k)
            target.value.numbers[k] = Lerp(target.value.numbers[k], target.layer.numbers[k] / target.weight, share);
        if (target.track->FloatCount() == 0 && share >= 0.5f)
            target.value = target.layer;
        target.isAnimated = true;
        target.weight = 0.0f;
    }
}

void AnimatedFields::Apply()
{
    // Objects that are switched on or off here may change their animators; what follows is then worked out next time.
    for (size_t i = 0; i < targets.size(); ++i)
    {
        Target& target = targets[i];
        const AnimatedValue value = std::exchange(target.value, target.start);
        const bool isAnimated = std::exchange(target.isAnimated, false);
        if (!target.object || (value == target.written && !isAnimated))
            continue;
        target.written = value;
        if (value == Read(target))
            continue;
        if (target.component && (changed.empty() || !(changed.back() == target.component)))
            changed.push_back(target.component);
        Write(target, value);
    }
    for (size_t i = 0; i < changed.size(); ++i)
        if (Component* component = changed[i].Get())
            Guarded(*component, "FieldsAnimated", [&] { component->FieldsAnimated(); });
    changed.clear();
}

void* AnimatedFields::FieldOf(const Target& target)
{
    return reinterpret_cast<char*>(target.component.Get()) + target.track->field->offset;
}

AnimatedValue AnimatedFields::Read(const Target& target)
{
    AnimatedValue value;
    const auto set = [&](const Vector3& vector) { value.numbers = {vector.x, vector.y, vector.z}; };
    switch (target.track->target)
    {
    case AnimationTrack::Target::Position:
        set(target.object->LocalPosition());
        break;
    case AnimationTrack::Target::Rotation:
        set(target.object->LocalEulerAngles());
        break;
    case AnimationTrack::Target::Scale:
        set(target.object->LocalScale());
        break;
    case AnimationTrack::Target::Active:
    {
        const bool active = target.object->IsActive();
        std::memcpy(value.numbers.data(), &active, sizeof(active));
        break;
    }
    case AnimationTrack::Target::Component:
        if (target.component)
            std::memcpy(value.numbers.data(), FieldOf(target), target.track->field->type->PlainSize());
        break;
    }
    return value;
}

void AnimatedFields::Write(const Target& target, const AnimatedValue& value)
{
    const Vector3 vector{value.numbers[0], value.numbers[1], value.numbers[2]};
    switch (target.track->target)
    {
    case AnimationTrack::Target::Position:
        target.object->SetLocalPosition(vector);
        break;
    case AnimationTrack::Target::Rotation:
        target.object->SetLocalEulerAngles(vector);
        break;
    case AnimationTrack::Target::Scale:
        target.object->SetLocalScale(vector);
        break;
    case AnimationTrack::Target::Active:
    {
        bool active;
        std::memcpy(&active, &value, sizeof(active));
        target.object->SetActive(active);
        break;
    }
    case AnimationTrack::Target::Component:
        if (target.component)
            std::memcpy(FieldOf(target), &value, target.track->field->type->PlainSize());
        break;
    }
}
