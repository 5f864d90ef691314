/*
 * Shows moved objects between their poses before and after the last physics step, then puts them
 * back. Note keeps the pose before an object's first move in a step, and EndStep adds the pose
 * after it. Show writes a pose in between, which TakeBack replaces unless something has changed it
 * meanwhile.
 */
#include "Engine/Objects/Gliding.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"

static constexpr float LongestWay = 5.0f; // metres in a step

static Vector3 Between(const Vector3& from, const Vector3& to, float part)
{
    return Lerp(from, to, part);
}

static Quaternion Between(const Quaternion& from, const Quaternion& to, float part)
{
    return Slerp(from, to, part);
}

template <class T>
void Gliding::Way<T>::Show(T& value, float progress)
{
    if (!AreIdentical(value, after))
        before = after = value; // a frame has moved it since
    // With before at 0, after at 0.12 and a progress of 0.25, this shows 0.03.
    value = shown = Between(before, after, progress);
}

template <class T>
void Gliding::Way<T>::TakeBack(T& value) const
{
    if (AreIdentical(value, shown))
        value = after;
}

float Gliding::Progress()
{
    // With steps of 0.02 seconds, 0.015 seconds after the last step gives 0.75.
    return static_cast<float>((Time::Now() - Time::PhysicsNow()) / Time::Step());
}

void Gliding::BeginStep()
{
    constexpr size_t usualMoves = 512; // at most; none of these allocates in a step
    ++step;
    moves.clear();
    moves.reserve(usualMoves);
}

void Gliding::Note(SceneObject& object)
{
    // Only the first move in a step is noted; later ones must not replace the pose from before it.
    if (std::exchange(object.movedIn, step) != step)
        moves.push_back({&object,
                         {.before = object.localPosition},
                         {.before = object.localRotation},
                         {.before = object.localScale}});
}

void Gliding::EndStep()
{
    for (Move& move : moves)
        if (const SceneObject* object = move.object.Get())
        {
            move.position.after = object->localPosition;
            move.rotation.after = object->localRotation;
            move.scale.after = object->localScale;
        }
}

void Gliding::Show()
{
    std::erase_if(moves,
                  [](const Move& move)
                  {
                      // Written as a negated comparison so that a distance that is not a number is
                      // dropped, too. Exactly 5 metres still glides.
                      return !move.object || move.object->placedIn == step ||
                             !(Distance(move.position.before, move.position.after) <= LongestWay);
                  });
    const float progress = Progress();
    for (Move& move : moves)
    {
        SceneObject& object = *move.object;
        move.position.Show(object.localPosition, progress);
        move.rotation.Show(object.localRotation, progress);
        move.scale.Show(object.localScale, progress);
        object.MarkMoved();
    }
}

void Gliding::TakeBack()
{
    // LateFrame has run since Show, so an object may be gone by now.
    for (const Move& move : moves)
        if (SceneObject* object = move.object.Get())
        {
            move.position.TakeBack(object->localPosition);
            move.rotation.TakeBack(object->localRotation);
            move.scale.TakeBack(object->localScale);
            object->MarkMoved();
        }
}
