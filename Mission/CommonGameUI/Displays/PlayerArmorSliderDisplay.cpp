#include "Bindero/Core/Inject.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Player/IPlayerManager.h"

// The bar of the player's armour.
class PlayerArmorSliderDisplay final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IPlayerManager>;

    void PostResolved() override
    {
        slider->SetMax(playerManager->GetPlayerMaxArmor());
        slider->SetValue(playerManager->GetPlayerArmor());
        playerManager->AddListener<PlayerArmorChangeEvent>(this, &PlayerArmorSliderDisplay::OnChange);
    }
    void Describe(Fields& fields) override { fields("slider", slider); }

private:
    void OnChange(const PlayerEventParametrs& parametrs) { slider->SetValue(parametrs.armorParametrs.currentArmor); }

    Ref<Slider> slider;
    Inject<IPlayerManager> playerManager;
};
static const ComponentClass<PlayerArmorSliderDisplay> componentClass{"PlayerArmorSliderDisplay"};
