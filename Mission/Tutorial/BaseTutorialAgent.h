#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/IView.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Interface/LayoutRect.h"
#include "Global/Tutorial/ITutorialManager.h"

// Makes an element of the interface known to the tutorial, which shows it while its screen has the focus. What the
// player has to do with it is up to the derived class, which then calls AgentProcesed.
class BaseTutorialAgent : public Component, public IPostResolved, public IFocusHandler
{
public:
    using RequiredComponents = Types<LayoutRect>;

    const std::string& GetAgentKey() const { return agentKey; }
    bool IsInGlobalContext() const { return isInGlobalContext; }
    bool IsAgentInFocus() const { return inFocus; }
    virtual bool IsAgentActive() const { return Object().IsActiveInHierarchy(); }
    LayoutRect& GetRect() const { return *Object().Get<LayoutRect>(); }

    void PostResolved() override;
    void OnFocus() override;
    void OnFocusLost() override;

    // Its step begins and ends.
    virtual void ActivateAgent();
    virtual void DisableAgent();

    // The player did what was asked. Ignored when nothing was.
    virtual void AgentProcesed();

    void SwitchedOn() override;
    void SwitchedOff() override;
    void Describe(Fields& fields) override;

protected:
    bool IsActive() const { return isActive; }

private:
    // Set by designers
    bool isInGlobalContext = false;                             // part of the menu
    std::string agentKey;                                       // unique
    AnimatorController* additionalAnimatorController = nullptr; // plays on the element during its step; may be none

    Inject<ITutorialManager> tutorialManager;

    Ref<Animator> curAnimator;
    bool isActive = false;
    bool inFocus = false;
};
