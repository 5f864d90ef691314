#pragma once

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"

struct RewardItem;

// A row that shows something that the player is given. Counts go up from 0 within a second.
class RewardItemView final : public Component
{
public:
    // A plural amount counts up.
    void Setup(Sprite* sprite, int newAmount, bool newIsPlural);

    // The player gets all of it again.
    void DoubleAmount();

    void Frame() override;
    void Describe(Fields& fields) override { fields("icon", icon)("amountLabel", amountLabel); }

private:
    void ShowAmount(int shown) { amountLabel->SetText("+" + std::to_string(shown)); }

    Ref<SpriteImage> icon;
    Ref<Text> amountLabel;

    bool isPlural = false;
    int oldAmount = 0; // where the count begins
    int amount = 0;
    float animateTime = 0.0f; // the part of the count that is left
};
