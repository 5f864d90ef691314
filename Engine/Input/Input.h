#pragma once

#include "Engine/Input/Pointer.h"
#include "Engine/Objects/Delegate.h"

#include <span>
#include <string>
#include <string_view>

// What the player does with the device.
class Input
{
public:
    // What the game asks. It sees one moment for the length of a frame.

    // The fingers that are down, in the order in which they came.
    static std::span<Pointer* const> Touches();

    // The first finger, or the mouse button, went down in this frame.
    static bool WasPressed();

    // Where the first finger or the mouse is, or was last.
    static Vector2 PointerPosition();

    // The back key of the phone, Escape on a desktop.
    static bool WasBackPressed();

    // True for the first who asks after a press, and then it was not pressed for anybody else.
    static bool TakeBackPress();

    // Keys are called as SDL does: "W", "Space", "Left Shift".
    static bool IsKeyDown(std::string_view key);

    // Notches that the mouse's wheel turned in this frame, positive away from the player.
    static float WheelTurn();

    // What was typed in this frame, as UTF-8.
    static const std::string& TypedText();

    static bool HasFocus();

    // What the window or a script tells. It takes effect at the beginning of the next frame, in the order told.

    static void Press(int finger, Vector2 position);
    static void Move(int finger, Vector2 position);
    static void Release(int finger);
    static void Lose(int finger); // its touch is taken away: the release is no click
    static void PressKey(std::string_view key);
    static void ReleaseKey(std::string_view key);
    static void TypeText(std::string_view text);
    static void TurnWheel(float notches);
    static void TravelMouse(Vector2 way);

    // Without focus all fingers and keys are released.
    static void SetFocus(bool focused);

    // While the player types, a phone shows its keyboard, and keys press no controls.
    static void SetTyping(bool typing);
    static bool IsTyping() { return isTyping; }

    // For the interface. A finger's moves within a frame are told as one.
    static inline Signal<Pointer&> OnPressed;
    static inline Signal<Pointer&> OnMoved;
    static inline Signal<Pointer&> OnReleased;
    static inline Signal<std::string_view> OnKeyPressed;
    static inline Signal<std::string_view> OnKeyReleased;
    static inline Signal<Vector2> OnMouseTravelled; // in pixels, beyond the edges of the screen too
    static inline Signal<> OnLayoutChanged;         // of the keyboard: its keys have other signs now

    // In each frame, after all of these and before physics.
    static inline Signal<> OnRead;

private:
    static inline bool isTyping = false;
};
