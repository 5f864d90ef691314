#pragma once

#include "Engine/Interface/LayoutGroup.h"
#include "Engine/Interface/SpriteImage.h"

#include <vector>

class ICommonGameUIController;
struct Pointer;

// The weapon in hand on the screen. A tap on it asks for the wheel of weapons; a drag shows a strip of all weapons and
// moves to the next ones.
class WeaponStrip
{
public:
    void Start();

    void Press(Pointer& pointer, const ICommonGameUIController& controller);

    // Whether it was a tap.
    bool Release(const Pointer& pointer);

    void Frame(ICommonGameUIController& controller);
    void Reset();

    bool WasDrag() const { return run.wasDrag; }

    void SetSprites(const std::vector<Sprite*>& sprites);
    int ItemCount() const { return static_cast<int>(selectorImages.size()); }

    void Describe(Fields& fields);

private:
    static constexpr float MinDistanceToDrag = 10.0f; // pixels

    void Fade(float scroll);

    // Set by designers
    Ref<LayoutRect> scrollableSelector;
    Ref<HorizontalLayoutGroup> scrollableSelectorLayoutGroup;
    std::vector<Ref<SpriteImage>> selectorImages; // the middle one shows the weapon in hand
    Ref<SceneObject> currentWeaponImage;
    bool blockScrollableWeaponSelector = false; // all presses are taps

    Vector2 startSelectorPos;
    float itemDistance = 1.0f; // from one image to the next, in units of the canvas

    struct Run
    {
        Pointer* downEventData = nullptr; // the finger that holds it
        bool wasDrag = false;
        int switchCount = 0; // weapons passed in this drag
    } run;
};
