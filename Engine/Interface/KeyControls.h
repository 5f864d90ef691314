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
//
// With "staysHeld" a key that is down goes on to the next of its controls when one leaves the screen, as at getting
// into a car. With "followsMouse" the control is dragged as the mouse moves.
class KeyControls
{
public:
    KeyControls();
    ~KeyControls();

    // Once a frame.
    void Update();

private:
    struct Key
    {
        std::vector<std::string> controls;
        Vector2 drag;
        bool staysHeld = false;
        bool followsMouse = false;

        void Describe(Fields& fields)
        {
            fields("controls", controls)("drag", drag)("staysHeld", staysHeld)("followsMouse", followsMouse);
        }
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
    bool IsHolding(const Key& key) const;
    void HoldFirstControl(const Key& key);
    static void Drag(const Hold& hold);

    std::map<std::string, Key> keys;
    std::vector<const Key*> keysDown; // of those that stay held
    std::vector<Hold> holds;
};
