#pragma once

#include "Bindero/Core/Inject.h"

#include <vector>

class ICommonGameView;
class IPoolManager;
class TargetMarkContainer;
class TargetMarkObject;

// The markers on the screen: the nearest ones, when there are too many.
class TargetMarks final
{
public:
    TargetMarks();

    void Add(TargetMarkContainer& container);
    void Remove(TargetMarkContainer& container);

    // Once a frame.
    void Show();

    int maximum = 3;

private:
    struct Mark
    {
        TargetMarkContainer* container;
        TargetMarkObject* object;
    };

    Inject<ICommonGameView> view;
    Inject<IPoolManager> poolManager;
    std::vector<Mark> marks; // in the order in which they came, until there are too many
};
