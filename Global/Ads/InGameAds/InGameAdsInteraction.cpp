#include "Bindero/Core/Inject.h"
#include "Common/Input/InputTouchPad.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/Interface.h"
#include "Engine/Services/InGameAdService.h"
#include "Global/Ads/InGameAds/IInGameAdsManager.h"

// Lets the player tap advertisements in the world, but not through the controls on the screen.
class InGameAdsInteraction final : public Component, public virtual IBean
{
public:
    void Frame() override
    {
        InGameAdService* service = inGameAdsManager->GetService();
        if (!service)
            return;
        if (Input::WasPressed())
            forwardToService = IsMeantForWorld(*service);
        if (forwardToService)
            service->HandleInteractions();
    }

private:
    static bool IsMeantForWorld(const InGameAdService& service)
    {
        // The pad with which the player looks round covers the whole screen.
        const auto elements = Interface::ElementsAt(Input::PointerPosition());
        return elements.empty() || service.IsPlacement(*elements[0]) || elements[0]->Get<InputTouchPad>();
    }

    Inject<IInGameAdsManager> inGameAdsManager;

    bool forwardToService = true;
};
static const ComponentClass<InGameAdsInteraction> componentClass{"InGameAdsInteraction", Singleton};
