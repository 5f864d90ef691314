#pragma once

#include "Bindero/Core/IBean.h"

// What the question for the player's opinion remembers from one mission to the next, while the game runs.
class IRateUsManager : public virtual IBean
{
public:
    struct Run
    {
        double lastTime = -1.0;  // the last question, or what else begins the wait anew; unscaled seconds, -1 for never
        int completedQuests = 0; // since then
        bool wasAsked = false;
    };
    virtual Run& GetRun() = 0;
};
