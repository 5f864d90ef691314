#pragma once

#include <string>

// Ends a quest at a random moment and in a way that its maker may not have thought of, then looks for what it has left
// behind. What remains is an error.
class UnkindEnd
{
public:
    // The quest has begun.
    void Plan(const std::string& questId);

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

    void End();
    void Look();
    void Complain(const char* what) const;

    std::string quest; // empty: nothing is planned
    std::string weapon; // in the player's hand before
    Way way = Way::Abort;
    double endTime = 0.0; // real time
    int step = 0;
    int count = 0; // of ends
};
