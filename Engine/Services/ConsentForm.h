#pragma once

#include "Engine/Objects/Component.h"

#include <atomic>
#include <functional>

class Canvas;

// What SimulatedConsentService shows the player to choose.
class ConsentForm final : public Component
{
public:
    using Choice = std::function<void(bool agrees)>;

    // In the scene that is active. It can be seen while the flag is set, which another thread may do.
    static void Make(const std::atomic<bool>& isOpen, Choice choose);

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    void Accept() { choose(true); }
    void Refuse() { choose(false); }
    void ShowPolicy();

    Ref<Canvas> canvas; // set by designers

    const std::atomic<bool>* isOpen = nullptr;
    Choice choose;
};
