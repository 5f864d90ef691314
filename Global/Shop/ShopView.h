#pragma once

#include "Common/Database/IDatabaseManager.h"
#include "Common/PanelManager/BaseView.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/SelectingScroll/LoopedVerticalSelectingScroll.h"
#include "Common/ShopPreviewManager/IShopPreviewManager.h"
#include "Common/ShopPreviewManager/ShopMannequin.h"
#include "Engine/Interface/Button.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/MenuUIToolbar/IMenuToolbarView.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Shop/IShopView.h"
#include "Global/Shop/ItemTypeButton.h"
#include "Global/Shop/ItemViewButton.h"
#include "Global/Shop/ShopItemInfoPanel.h"

// Categories, their items, the selected one on the stage, and all that can be done with it.
class ShopView final : public BaseView, public IShopView, public IBackButtonListener
{
public:
    using PostResolveDependency = Types<IShopUIController>;

    void PostResolved() override;
    void Open() override;
    void Close() override;
    void OnFocus() override;
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void BackButtonClicked(bool isSceneContext) override;

    void UpdateCategoryButtons(ShopCategory category) override;
    void UpdateItemList(const std::vector<ShopItemInfoView*>& items, bool scrollAndRefreshSelected) override;
    void UpdateItem(ShopItemInfoView& item) override;
    void OpenAbilityEquipPanel(const std::vector<EquippedAbility>& equipped, bool forActiveAbility) override;
    std::vector<ShopCategory> GetActiveCategories() const override;
    void UpdateCategoryDiscounts(const std::vector<ShopCategory>& categories) override;
    void UpdateCategories() override;

    void Describe(Fields& fields) override;

private:
    // A slot that an ability can be put into.
    struct AbilityEquipButton
    {
        Ref<Button> button;
        Ref<SpriteImage> abilityIcon;
        int slotIndex = 0;
        bool forActiveAbility = false;

        void Describe(Fields& fields);
    };

    // What the buttons of the panel do with its item.
    template <auto Operation, auto... Arguments>
    void Do()
    {
        static const char action = 0;
        ShopItemInfoView* item = itemInfoPanel->GetItemInfoView();
        if (item && IsMeant(&action))
            ((*controller).*Operation)(*item, Arguments...);
    }

    // A second tap may hit the button that has just taken the place of the first one's.
    bool IsMeant(const char* action);
    void OnOrder();
    void CloseAbilityEquipPanelClick() { equipAbilitiesPanel->SetActive(false); }
    void EquipAbilityClick(int slotIndex) { controller->EquipAbilityInSlot(slotIndex); }

    std::vector<ItemTypeButton*> TypeButtons() const;
    void MatchItemButtons(size_t count);
    void Preview();
    void ReleaseMannequin();
    void Redress(const ShopItemInfoView& item);
    void Paint(const ShopItemInfoView& vehicle) const;

    Inject<IShopUIController> controller;
    Inject<IPoolManager> poolManager;
    Inject<IShopPreviewManager> shopPreviewManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IMenuToolbarView> menuToolbarView;

    // Set by designers
    Ref<ShopItemInfoPanel> itemInfoPanel;
    Ref<LoopedVerticalSelectingScroll> itemScroll;
    Ref<LoopedVerticalSelectingScroll> categoryScroll;
    Ref<ItemViewButton> itemViewButtonPrefab;
    Ref<SceneObject> playerMannequin;
    Ref<LayoutRect> playerviewRect;
    Ref<SceneObject> equipAbilitiesPanel;
    std::vector<AbilityEquipButton> equipAbilitiesButtons;

    std::vector<Ref<ItemViewButton>> itemButtons; // as on the screen
    std::vector<ShopItemInfoView*> lastItems;     // of these buttons
    ShopItemInfoView* lastUpdatedItem = nullptr;  // in the panel
    Ref<ShopMannequin> mannequin;
    ShopCategory mannequinCategory = ShopCategory::None;
    const char* lastAction = nullptr;
    double lastActionTime = -INFINITY;
};
