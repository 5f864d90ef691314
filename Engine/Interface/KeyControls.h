#pragma once

#include "Engine/Interface/LayoutRect.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

struct Pointer;

// Lets a keyboard work the controls on the screen, as Config/Keys.json says:
//
//     "Space": {"controls": ["Jump", "Brake"]}         holds the first of these elements that a finger could touch
//     "W": {"controls": ["MoveStick"], "drag": [0, 1]} and drags it upwards, from its middle to its edge
//     "Return": {"controls": ["Offer/Accept"]}         means the one that lies in an Offer
//
// With "staysHeld" a key that is down goes on to the next of its controls when one leaves the screen, as at getting
// into a car, but not to those that are "onlyPressed": who has jumped doesn't mean to jump again. With "followsMouse"
// the control is dragged as the mouse moves. A "sign" is what stands on the key, if that isn't its name.
class KeyControls
{
public:
    KeyControls();
    ~KeyControls();

    // Once a frame.
    void Update();

    // Who uses a mouse or keys sees these on the controls; a touch hides them.
    static bool AreShown() { return areShown; }
    static inline Signal<> OnShownChanged;

    // What stands on the key that presses a control, or drags it that way. Empty when there is none.
    static std::string SignOf(const SceneObject& control, Vector2 drag);

private:
    struct Key
    {
        std::vector<std::string> controls;
        Vector2 drag;
        bool staysHeld = false;
        std::vector<std::string> onlyPressed;
        bool followsMouse = false;
        std::string sign;

        void Describe(Fields& fields)
        {
            fields("controls", controls)("drag", drag)("staysHeld", staysHeld)("onlyPressed", onlyPressed);
            fields("followsMouse", followsMouse)("sign", sign);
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

        void Place();
    };

    void Read();
    void Pressed(std::string_view name);
    void Released(std::string_view name);
    void MouseTravelled(Vector2 way);
    void Touched(Pointer& pointer);
    static void Show(bool show);
    bool IsHolding(const Key& key) const;
    void HoldFirstControl(const Key& key, const std::vector<std::string>& exceptions);
    static void Drag(const Hold& hold);

    static inline const KeyControls* current = nullptr;
    static inline bool areShown = false;

    std::map<std::string, Key> keys;
    std::vector<const Key*> keysDown; // of those that stay held
    std::vector<Hold> holds;
};
