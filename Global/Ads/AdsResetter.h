#pragma once

#include "Common/SlowUpdate/TimeUnScaledTimer.h"
#include "Engine/Objects/Component.h"

#include <functional>

class Canvas;
class SceneObject;

// Covers the game while an advertisement is on its way. The player can tap it away when nothing comes.
class AdsResetter final : public Component
{
public:
    // The action is what a tap does, once.
    void Show(std::function<void()> action);
    void Hide();
    void OnTap();

    bool IsActive() const;
    void TogglePanel(bool show);

    // Whether it watches for the time from which on a tap counts.
    void ToggleUpdateCall(bool on) { isUpdating = on; }

    void Describe(Fields& fields) override;
    void Frame() override;

private:
    static constexpr float WaitForTapDelay = 5.0f; // seconds

    void ShowOnTop();

    // Set by designers
    Ref<SceneObject> rootPanel;
    Ref<Canvas> controlledCanvas;
    Ref<SceneObject> loadingText;
    Ref<SceneObject> tapText;

    TimeUnScaledTimer timer{WaitForTapDelay};
    std::function<void()> onTap;
    bool isUpdating = false;
};
