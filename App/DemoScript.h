#pragma once

#include "Engine/Maths/Vector.h"

#include <string>
#include <vector>

class Fields;

// A finger or a key at a time of the play. One of control, touch, key and text says what.
struct DemoInput
{
    float at = 0.0f;
    float seconds = 0.1f; // from pressing to letting go

    std::string control;        // the path of an interface element, pressed in its middle
    std::vector<Vector2> touch; // points to go through, as fractions of the screen from its lower left corner
    int finger = 0;

    std::string key; // such as "W" or "Space"
    std::string text;

    void Describe(Fields& fields);
};

struct DemoScreenshot
{
    float at = 0.0f;
    std::string name;

    void Describe(Fields& fields);
};

// What must be there at a time of the play.
struct DemoSight
{
    float at = 0.0f;
    std::vector<std::string> texts;   // parts of texts of the interface that are switched on
    std::vector<std::string> objects; // paths of objects that are switched on

    void Describe(Fields& fields);
};

// A scripted play, from Demos/NAME.json: what is done in it, and what must come of it.
struct DemoScript
{
    std::string scene;
    std::string after; // a demo that was played in the last run of the game; what it saved is still there
    float seconds = 10.0f;
    Vector2 size; // of the picture, in pixels; none leaves it to the command line
    std::vector<DemoInput> input;

    // Texts that lines of the log must contain, in this order. Other lines may come between. An error that is named
    // here doesn't count as one.
    std::vector<std::string> log;

    std::vector<DemoSight> sights;
    std::vector<DemoScreenshot> screenshots; // written to .build/screenshots/

    void Describe(Fields& fields);

    // Fails with a DataError.
    static DemoScript Read(const std::string& name);
};
