#include "Bindero/Core/Inject.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Player/IPlayerManager.h"

// The bar of the player's health.
class PlayerHPSliderDisplay final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPlayerManager>;

    void PostResolved() override
    {
        Show(playerManager->GetPlayerHP(), playerManager->GetPlayerMaxHP());
        playerManager->AddListener<PlayerHPChangeEvent>(this, &PlayerHPSliderDisplay::OnChange);
    }
    void Describe(Fields& fields) override { fields("slider", slider); }

private:
    void OnChange(const PlayerEventParametrs& parametrs)
    {
        Show(parametrs.hpParametrs.currentHP, parametrs.hpParametrs.maxHP);
    }
    void Show(float value, float max)
    {
        slider->SetMax(max);
        slider->SetValue(value);
    }

    Ref<Slider> slider;
    Inject<IPlayerManager> playerManager;
};
static const ComponentClass<PlayerHPSliderDisplay> componentClass{"PlayerHPSliderDisplay"};
