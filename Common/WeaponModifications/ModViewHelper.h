/*
 * A button that keeps its line and row and hands them to a delegate when pressed. Init must come
 * before SetAvailable and OnPress, as it brings the two colours and the delegate that they use.
 */
#pragma once

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Objects/Delegate.h"

// The button of a modification.
class ModViewHelper final : public Component
{
public:
    void Init(int newLine, int newRow, const Delegate<int, int>& newOnPress, const Colour& newAvailableColour,
              const Colour& newUnavailableColour);
    void UpdateIcon(Sprite* sprite) { icon->SetSprite(sprite); }
    void UpdateProgress(int current, int maximum);
    // Changes the colour only: an unavailable button still passes on its press, so whoever
    // receives it has to decide what may be done.
    void SetAvailable(bool available) { iconBackground->SetColour(available ? availableColor : unavailableColor); }
    void SelectionFrameActive(bool active) { selection->SetActive(active); }
    void OnPress() { onPressAction(line, row); }

    void Describe(Fields& fields) override;

private:
    // Set by designers
    Ref<SpriteImage> icon;
    Ref<SpriteImage> iconBackground;
    Ref<Text> progress;
    Ref<SceneObject> selection;

    int line = 0;
    int row = 0;
    Delegate<int, int> onPressAction;
    Colour availableColor;
    Colour unavailableColor;
};
