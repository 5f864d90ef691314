#include "Bindero/Core/Inject.h"
#include "Bindero/Core/SceneContext.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/CharacterCustomizationUI/ICustomizationUIView.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/Player/IPlayerManager.h"

class CustomizationUIController final : public BaseUIController, public ICustomizationUIController
{
public:
    bool CustomizationNeeded() const override { return isNeedCustomization; }
    void OpeningInterruption() override { canvasManager->OpenSceneView(); }

    void OnOpen() override
    {
        BaseUIController::OnOpen();
        for (size_t i = 0; i < typeInfos.size(); ++i)
            view->SetButtonIcon(i, typeInfos[i].icon);
    }

    void OnTypeButtonClick(int index) override
    {
        persType = typeInfos.at(index).type;
        view->UpdateView(typeInfos[index]);
    }

    void OnSelectButtonClick() override
    {
        preferenceManager->SaveValue("PersType", static_cast<int>(persType));
        preferenceManager->EmergencySave();
        if (auto* player = SceneContext::Find<IPlayerManager>())
            player->DressPlayerModel();
        canvasManager->OpenSceneView();
    }

    void Describe(Fields& fields) override
    {
        fields("typeInfos", typeInfos)("isNeedCustomization", isNeedCustomization);
    }

private:
    // Set by designers
    std::vector<PersTypeEntry> typeInfos; // in the order of the tabs
    bool isNeedCustomization = false;

    Inject<ICustomizationUIView> view;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ICanvasManager> canvasManager;

    PersType persType = PersType::None; // shown now
};
static const ComponentClass<CustomizationUIController> componentClass{"CustomizationUIController", Singleton};
