#pragma once

#include "Engine/Maths/Vector.h"

#include <set>
#include <string>

class Quest;

// Ends each quest once, in the middle of a random task and in a way that its maker may not have thought of, then looks
// for what it has left behind. What remains is an error.
class UnkindEnd
{
public:
    // The quest begins at once.
    void Plan(const Quest& newQuest);

    // In each frame. True while the player must keep his hands off.
    bool Update();

private:
    enum class Way
    {
        Abort,
        Restart,
        Death,
        Sea,
        Air,
        OtherMission,
        Count
    };

    bool IsTime();
    void End();
    void Look();
    void Complain(const char* what) const;

    std::string quest;  // empty: nothing is planned
    std::string weapon; // in the player's hand before
    std::string task;   // its text, as the player reads it
    bool isLastTask = false;
    std::set<std::string> laterTasks; // that the player doesn't read before, too
    Way way = Way::Abort;
    Vector3 place;        // the player's at the end
    std::string mode;     // the game's
    double endTime = 0.0; // real time; 0 before the task
    int step = 0;
    std::set<std::string> ended; // quests
};
