#pragma once

#include <functional>
#include <string>

class Sprite;

// Something that the player can accept for some seconds.
struct OfferToPlayer
{
    std::function<void()> action;
    Sprite* icon = nullptr;
    std::string descriptionKey;
    float offerTime = 0.0f; // seconds
};
