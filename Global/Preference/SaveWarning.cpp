#include "Bindero/Core/Inject.h"
#include "Bindero/Core/SceneContext.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Global/Ads/DravonAds/IAdsFullScreenView.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/Map/IMessageView.h"
#include "Mission/Player/IPlayerLeisure.h"

// Tells the player once that nothing is saved, as while the disk is full.
class SaveWarning final : public Component, public IBean
{
public:
    void Frame() override
    {
        if (wasTold || !KeyValueStore::Main().HasFailed() || !IsGoodMoment())
            return;
        wasTold = true;
        messageView->Interrupt(KeyValueStore::Main().IsLocked() ? "Can not open saved game" : "Can not save right now");
    }

private:
    // What is told behind the loading screen is read before the game goes on.
    bool IsGoodMoment() const
    {
        if (panelManager->IsHaveOpenedPopup() || adsFullScreenView->IsActive())
            return false;
        if (mainUIView->IsActive() || loadingUIController->HasLoading())
            return true;
        const auto* leisure = SceneContext::Find<IPlayerLeisure>();
        return leisure && leisure->HasLeisure();
    }

    Inject<IMessageView> messageView;
    Inject<IMainUIView> mainUIView;
    Inject<ILoadingUIController> loadingUIController;
    Inject<IPanelManager> panelManager;
    Inject<IAdsFullScreenView> adsFullScreenView;

    bool wasTold = false;
};
static const ComponentClass<SaveWarning> componentClass{"SaveWarning", Singleton};
