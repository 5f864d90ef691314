#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Engine/Objects/Ref.h"

#include <vector>

class SceneObject;

// Shows whatever a physics step has moved between its places before and after the step, so that it glides at any frame
// rate. It doesn't matter who moved it: the simulation, a callback, a routine. Only LateFrame and the picture see it
// there, all others see where it is.
//
// What came into view in that step, changed its parent, or went too far for a step, was put there and doesn't glide.
class Gliding
{
public:
    // How much of the way of the last step is seen already, from 0 to 1; more when a pause holds up the next step.
    static float Progress();

    // Around the callbacks and the simulation of each step.
    static void BeginStep();
    static void EndStep();

    // Before LateFrame, and after the picture. Whatever LateFrame has changed stays so.
    static void Show();
    static void TakeBack();

private:
    friend class SceneObject;

    // One part of a pose. Each goes for itself: frames may turn what steps carry.
    template <class T>
    struct Way
    {
        T before;
        T after;
        T shown;

        void Show(T& value, float progress);
        void TakeBack(T& value) const;
    };

    // Relative to the parent, which may glide itself.
    struct Move
    {
        Ref<SceneObject> object;
        Way<Vector3> position;
        Way<Quaternion> rotation;
        Way<Vector3> scale;
    };

    // Before an object moves.
    static void Note(SceneObject& object);

    static inline int step = 0;
    static inline std::vector<Move> moves; // of the last step
};
