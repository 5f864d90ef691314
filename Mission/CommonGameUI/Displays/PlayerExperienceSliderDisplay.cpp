#include "Bindero/Core/Inject.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Player/ExpManager/IExpManager.h"

// The way to the player's next level.
class PlayerExperienceSliderDisplay final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IExpManager>;

    void PostResolved() override
    {
        slider->SetValue(expManager->GetLevelProgress());
        expManager->AddListener<PlayerAddExpEvent>(this, &PlayerExperienceSliderDisplay::OnChange);
    }
    void Describe(Fields& fields) override { fields("slider", slider); }

private:
    void OnChange(const PlayerEventParametrs&) { slider->SetValue(expManager->GetLevelProgress()); }

    Ref<Slider> slider;
    Inject<IExpManager> expManager;
};
static const ComponentClass<PlayerExperienceSliderDisplay> componentClass{"PlayerExperienceSliderDisplay"};
