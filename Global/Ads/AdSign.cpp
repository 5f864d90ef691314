#include "Bindero/Core/Inject.h"
#include "Engine/Interface/CanvasGroup.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Ads/IAdsManager.h"

// On a button whose tap brings an advertisement, as long as there is one.
class AdSign final : public Component, public IPostResolved
{
public:
    using RequiredComponents = Types<CanvasGroup>;

    void PostResolved() override { Frame(); }
    void Frame() override { Object().Get<CanvasGroup>()->SetAlpha(adsManager->IsInterstitialReady() ? 1.0f : 0.0f); }

private:
    Inject<IAdsManager> adsManager;
};
static const ComponentClass<AdSign> componentClass{"AdSign"};
