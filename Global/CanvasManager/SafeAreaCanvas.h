#pragma once

#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Maths/Shapes.h"
#include "Engine/Objects/Component.h"

#include <vector>

class SafeAreaPanel;

// Keeps the SafeAreaPanels of a canvas clear of cut-outs and the system's bars, also when the phone is turned.
class SafeAreaCanvas final : public Component
{
public:
    // Follows the present safe area at once.
    void ApplyNewSafeArea();

    void Created() override;
    void Frame() override;

private:
    static bool IsDisabledByPlatform();

    void CheckSafeArea();
    void ResizePanels();

    static constexpr float CheckAreaInterval = 10.0f; // seconds of real time

    Vector2 lastScreen;
    Rect lastSafeArea;
    std::vector<Ref<SafeAreaPanel>> panelsWithSafeAreaReaction;
    SlowUpdateProc slowCheckArea{{this, &SafeAreaCanvas::CheckSafeArea}, CheckAreaInterval, true};
};
