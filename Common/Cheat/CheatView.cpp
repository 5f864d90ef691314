#include "Common/Cheat/ICheatManager.h"
#include "Common/Cheat/ICheatView.h"
#include "Common/Map/MapCanvas.h"
#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/Selectable.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"

class CheatView final : public BaseView, public ICheatView
{
public:
    void Open() override
    {
        BaseView::Open();
        for (const Ref<Selectable>& control : missionControls)
            control->SetInteractable(loadSceneManager->IsAnyMissionSceneLoaded());
    }
    void Close() override
    {
        BaseView::Close();
        CacnelTeleportClicked();
    }
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }

    // The map has the focus only while its panel is open.
    void OnFocus() override
    {
        BaseView::OnFocus();
        if (!mapPanel->IsActive())
            mapCanvas->OnFocusLost();
    }

    void Describe(Fields& fields) override;

private:
    void FreezeHPValueChanged(float value) { cheatManager->FreezeHp(value >= 1.0f); }
    void FreezeStaminaValueChanged(float value) { cheatManager->FreezeStamina(value >= 1.0f); }
    void InfinityAmmoValueChanged(float value) { cheatManager->ToggleInfinityAmmo(value >= 1.0f); }
    void GiveMoneyClicked() { cheatManager->GiveMoney(); }
    void GiveGemsClicked() { cheatManager->GiveGems(); }
    void GiveSPClicked() { cheatManager->GiveSP(); }
    void ResetCopsClicked() { cheatManager->ResetCriminalPoints(); }
    void AddCopStarClicked() { cheatManager->AddCriminalPoints(); }
    void SelectFpsDebugMode(int index) { cheatManager->SelectFpsDebugMode(index); }

    void QuestCompleteClicked()
    {
        canvasManager->OpenSceneView();
        cheatManager->CompleteQuest();
    }
    void QuestFailClicked()
    {
        canvasManager->OpenSceneView();
        cheatManager->FailQuest();
    }

    void OpenTeleportPanelClicked()
    {
        mapPanel->SetActive(true);
        mapCanvas->OnFocus();
    }
    void DoTeleportClicked()
    {
        cheatManager->Teleport(mapManager->MapViewportToWorldXZ({0.5f, 0.5f, 0.5f}));
        canvasManager->OpenSceneView();
    }
    void CacnelTeleportClicked()
    {
        mapCanvas->OnFocusLost();
        mapPanel->SetActive(false);
    }

    // Set by designers
    Ref<MapCanvas> mapCanvas;
    Ref<SceneObject> mapPanel;
    std::vector<Ref<Selectable>> missionControls; // without a mission there is nothing for them to do

    Inject<ICheatManager> cheatManager;
    Inject<IMapManager> mapManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ICanvasManager> canvasManager;
};
static const ComponentClass<CheatView> componentClass{"CheatView", Singleton};

void CheatView::Describe(Fields& fields)
{
    fields("mapCanvas", mapCanvas)("mapPanel", mapPanel)("missionControls", missionControls);
    fields.Operation("FreezeHPValueChanged", &CheatView::FreezeHPValueChanged);
    fields.Operation("FreezeStaminaValueChanged", &CheatView::FreezeStaminaValueChanged);
    fields.Operation("InfinityAmmoValueChanged", &CheatView::InfinityAmmoValueChanged);
    fields.Operation("GiveMoneyClicked", &CheatView::GiveMoneyClicked);
    fields.Operation("GiveGemsClicked", &CheatView::GiveGemsClicked);
    fields.Operation("GiveSPClicked", &CheatView::GiveSPClicked);
    fields.Operation("QuestCompleteClicked", &CheatView::QuestCompleteClicked);
    fields.Operation("QuestFailClicked", &CheatView::QuestFailClicked);
    fields.Operation("ResetCopsClicked", &CheatView::ResetCopsClicked);
    fields.Operation("AddCopStarClicked", &CheatView::AddCopStarClicked);
    fields.Operation("SelectFpsDebugMode", &CheatView::SelectFpsDebugMode);
    fields.Operation("OpenTeleportPanelClicked", &CheatView::OpenTeleportPanelClicked);
    fields.Operation("DoTeleportClicked", &CheatView::DoTeleportClicked);
    fields.Operation("CacnelTeleportClicked", &CheatView::CacnelTeleportClicked);
}
