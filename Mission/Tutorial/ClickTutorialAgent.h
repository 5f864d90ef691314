#pragma once

#include "Common/SelectingScroll/LoopedVerticalSelectingScroll.h"
#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Interface/ScrollView.h"
#include "Mission/Tutorial/BaseTutorialAgent.h"

// Asks the player to tap something.
class ClickTutorialAgent final : public BaseTutorialAgent,
                                 public IPointerDownHandler,
                                 public IPointerUpHandler,
                                 public IPointerClickHandler
{
public:
    void ActivateAgent() override;
    void DisableAgent() override;
    void OnFocus() override;

    void PointerDown(Pointer&) override { isPointerDown = true; }
    void PointerUp(Pointer& pointer) override;
    void PointerClick(Pointer& pointer) override;

    void Describe(Fields& fields) override;

private:
    void SelectInList();
    void ToggleScrolls(bool status);
    void DeferedDeactivate();

    // Set by designers
    bool onlyTutorialButton = false;   // is there for its step alone
    bool agentProcesedOnClick = false; // else letting go is enough, wherever the finger is by then
    bool setFirstOnScrollrect = false; // selects it, so that it stands in the middle of its scroll view
    bool disableScrollrectOnActivate = false;
    Ref<ScrollView> scrollRect;                          // may be none
    Ref<LoopedVerticalSelectingScroll> lopperScrollRect; // may be none

    bool isPointerDown = false;
};
