#pragma once

#include <vector>

class SceneObject;

// Lets those who shoot at the same target take turns, so that five gunmen don't fire as one.
class ShootTurns
{
public:
    // Whether it is this one's turn now. Begins it when there is room for one more. `now` is in seconds.
    bool IsTurn(int shooter, const SceneObject& target, double now);

private:
    struct Turn
    {
        int shooter;
        const SceneObject* target; // only compared
        double end;
        double restEnd; // before that another one comes first
    };

    std::vector<Turn> turns;
};
