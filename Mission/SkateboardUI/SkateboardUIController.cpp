/*
 * Passes changes of the interact button on to the view and drops repeated ones. It remembers the
 * last status and type it was given, and finds the sprite for a type in the list set by designers.
 */
#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/DefaultUI/InteractSprite.h"
#include "Mission/SkateboardUI/ISkateboardUIController.h"

#include <utility>

class SkateboardUIController final : public BaseUIController, public ISkateboardUIController, public IPostResolved
{
public:
    using PostResolveDependency = Types<ISkateboardView>;

    void PostResolved() override { view->ToggleInteractButton(true); }

    void ToggleInteractButton(bool status) override
    {
        // The exchange stores the new status and hands back the old one, so true after true stops
        // here, while false after true reaches the view.
        if (std::exchange(currentInteractButtonStatus, status) != status)
            view->ToggleInteractButton(status);
    }

    void ChangeInteractButtonType(InteractButtonType newType) override
    {
        if (newType == currentInteractButtonType)
            return;
        view->SetInteractButtonSprite(FindInteractSprite(interactButtonSprites, newType));
        currentInteractButtonType = newType;
    }

    void Describe(Fields& fields) override { fields("interactButtonSprites", interactButtonSprites); }

private:
    std::vector<InteractSprite> interactButtonSprites; // set by designers

    Inject<ISkateboardView> view;

    bool currentInteractButtonStatus = false;
    InteractButtonType currentInteractButtonType = InteractButtonType::None;
};
static const ComponentClass<SkateboardUIController> componentClass{"SkateboardUIController", Singleton};
