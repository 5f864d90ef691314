#pragma once

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"

// A number on a button, such as how many rewards wait there. Hidden at 0.
class CounterDisplay final : public Component
{
public:
    void Setup(int amount);
    void SetActive(bool active) { backgroundIcon->Object().SetActive(active); }
    void SetAmount(int amount) { amountText->SetText(std::to_string(amount)); }

    void Describe(Fields& fields) override { fields("amountText", amountText)("backgroundIcon", backgroundIcon); }

private:
    Ref<Text> amountText;
    Ref<SpriteImage> backgroundIcon;
};
