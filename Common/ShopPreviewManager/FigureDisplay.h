#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/IView.h"
#include "Common/ShopPreviewManager/IShopPreviewManager.h"
#include "Common/ShopPreviewManager/ShopMannequin.h"

class ISlotsManager;

// Shows the player's character, in what it wears, in this rectangle of a screen while that is open. It stays behind
// pop-ups.
class FigureDisplay final : public Component, public IBean, public IFocusHandler
{
public:
    FigureDisplay();
    ~FigureDisplay() override;

    // None before the screen had the focus.
    ShopMannequin* Figure() const { return mannequin.Get(); }

    void OnFocus() override;
    void OnFocusLost() override {}
    void SwitchedOff() override;
    void Describe(Fields& fields) override;

private:
    // Set by designers
    Ref<SceneObject> mannequinPrefab;
    PreviewCategory category = PreviewCategory::MainMenu;

    Inject<IShopPreviewManager> shopPreviewManager;
    Inject<IPoolManager> poolManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ISlotsManager> slotsManager;

    Ref<ShopMannequin> mannequin;
};
