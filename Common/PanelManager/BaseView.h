#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Input/InputCaller.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Engine/Objects/SceneObject.h"

#include <vector>

// What all screens have in common. A screen names its place and its controller:
//
//     class ShopView final : public BaseView, public IShopView
//     {
//     public:
//         IUIController* GetCurrentController() const override { return shopUIController; }
//         ViewType GetViewType() const override { return ViewType::Content; }
//
// Its object holds everything that it shows and is switched off while it is closed.
class BaseView : public Component, public virtual IView, public IPostResolved
{
public:
    using PostResolveDependency = Types<>;

    void PostResolved() override;
    bool IsOverlapFocus() const override { return true; }
    void Open() override;
    void Close() override;
    void OnFocus() override;
    void OnFocusLost() override;
    SceneObject& GetSceneObject() const final { return Object(); }
    bool IsActive() const final { return isOpened; }
    void ResetInputCallers() final;

protected:
    IPanelManager& GetPanelManager() const { return *panelManager; }

    // Who still strikes or looks round when a screen comes up in the middle of play doesn't mean to answer it.
    bool IsAnswerMeant() const;

private:
    Inject<IPanelManager> panelManager; // that of its canvas

    std::vector<Ref<IFocusHandler>> focusHandlers;
    std::vector<Ref<InputCaller>> inputCallers;
    bool isOpened = false;
    double openTime = 0.0; // real time
};
