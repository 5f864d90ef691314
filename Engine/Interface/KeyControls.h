#pragma once

#include "Engine/Interface/LayoutRect.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

// Lets a keyboard work the controls on the screen, as Config/Keys.json says:
//
//     "Space": {"controls": ["Jump", "Brake"]}         holds the first of these elements that is on the screen
//     "W": {"controls": ["MoveStick"], "drag": [0, 1]} and drags it upwards, from its middle to its edge
class KeyControls
{
public:
    KeyControls();
    ~KeyControls();

private:
    struct Key
    {
        std::vector<std::string> controls;
        Vector2 drag;

        void Describe(Fields& fields) { fields("controls", controls)("drag", drag); }
    };

    // A control that keys hold, each with a finger of its own.
    struct Hold
    {
        Ref<const LayoutRect> control;
        int finger;
        Vector2 middle;
        Vector2 reach;
        std::vector<const Key*> keys;
    };

    void Read();
    void Pressed(std::string_view name);
    void Released(std::string_view name);
    static void Drag(const Hold& hold);

    std::map<std::string, Key> keys;
    std::vector<Hold> holds;
};
