#pragma once

#include "App/DemoScript.h"
#include "Engine/Log/Log.h"

#include <string_view>

// Gives the input of a demo to the game and watches the log.
class DemoPlayer
{
public:
    explicit DemoPlayer(const std::string& name);
    ~DemoPlayer();
    DemoPlayer(const DemoPlayer&) = delete;

    const DemoScript& Script() const { return script; }

    // Before each frame.
    void Play();

    // At the end: logs an error that names the first line that didn't come.
    void Check();

private:
    struct Press
    {
        const DemoInput* input;
        std::vector<Vector2> points; // in pixels
        double start;
    };

    void Begin(const DemoInput& input);
    void Continue(const Press& press) const;
    static void End(const Press& press);

    // False for an error that was to come.
    bool Watch(Log::Level level, std::string_view line);

    std::string name;
    DemoScript script;
    std::vector<Press> held;
    double last = -1.0; // what was due up to here is done
    size_t linesSeen = 0;
};
