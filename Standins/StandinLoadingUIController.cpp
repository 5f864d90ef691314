/*
 * Remembers whether loading is open without drawing anything. OpenLoading and CloseLoading set one
 * flag and HasLoading reads it back.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Global/Loading/ILoadingUIController.h"

// A loading screen that nobody sees.
class StandinLoadingUIController final : public Component, public ILoadingUIController
{
public:
    void OnOpen() override {}
    void OnClose() override {}
    void OnFocus() override {}
    void OnFocusLost() override {}
    void OpenLoading() override { isOpened = true; }
    void CloseLoading() override { isOpened = false; }
    bool HasLoading() const override { return isOpened; }

private:
    // A flag and not a counter: two calls to OpenLoading are undone by a single CloseLoading.
    bool isOpened = false;
};
static const ComponentClass<StandinLoadingUIController> componentClass{"StandinLoadingUIController", Singleton};
