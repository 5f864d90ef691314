#include "Bindero/Core/Inject.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Player/IPlayerManager.h"

#include <algorithm>
#include <utility>

// The bar of the player's stamina. It blinks while little is left.
class PlayerStaminaSliderDisplay final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPlayerManager>;

    void PostResolved() override
    {
        blinker->Object().SetActive(false);
        Show(playerManager->GetPlayerStamina(), playerManager->GetPlayerMaxStamina());
        playerManager->AddListener<PlayerStaminaChangeEvent>(this, &PlayerStaminaSliderDisplay::OnChange);
    }

    void Frame() override
    {
        if (!isBlinkerActive)
            return;
        lerpTime += Time::Delta();
        if (lerpTime > LerpPeriod)
        {
            lerpTime = 0.0f;
            firstColor = !firstColor;
        }
        const Colour& target = firstColor ? blinkerSecondColor : blinkerFirstColor;
        blinker->SetColour(Lerp(blinker->GetColour(), target, std::clamp(lerpTime, 0.0f, 1.0f)));
    }

    void Describe(Fields& fields) override
    {
        fields("slider", slider)("blinker", blinker);
        fields("blinkerFirstColor", blinkerFirstColor)("blinkerSecondColor", blinkerSecondColor);
    }

private:
    static constexpr float StaminaProcentForBlinker = 0.2f; // of the most that the player can have
    static constexpr float LerpPeriod = 1.0f;               // seconds

    void OnChange(const PlayerEventParametrs& parametrs)
    {
        Show(parametrs.staminaParametrs.currentStamina, parametrs.staminaParametrs.currentMaxStamina);
    }

    void Show(float value, float max)
    {
        slider->SetMax(max);
        slider->SetValue(value);
        const bool isLow = value <= max * StaminaProcentForBlinker;
        if (std::exchange(isBlinkerActive, isLow) == isLow)
            return;
        blinker->Object().SetActive(isLow);
        blinker->SetColour(blinkerFirstColor);
        lerpTime = 0.0f;
        firstColor = true;
    }

    // Set by designers
    Ref<Slider> slider;
    Ref<SpriteImage> blinker;
    Colour blinkerFirstColor;
    Colour blinkerSecondColor;

    Inject<IPlayerManager> playerManager;

    bool isBlinkerActive = false;
    bool firstColor = true; // the colour that it comes from
    float lerpTime = 0.0f;
};
static const ComponentClass<PlayerStaminaSliderDisplay> componentClass{"PlayerStaminaSliderDisplay"};
