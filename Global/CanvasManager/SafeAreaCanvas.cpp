#include "Global/CanvasManager/SafeAreaCanvas.h"

#include "Engine/Device/Device.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"
#include "Global/CanvasManager/AndroidSafeArea.h"
#include "Global/CanvasManager/SafeAreaPanel.h"

static const ComponentClass<SafeAreaCanvas> componentClass{"SafeAreaCanvas"};

bool SafeAreaCanvas::IsDisabledByPlatform()
{
    constexpr int minimalAndroidVersion = 28;
    const DeviceFacts& device = Device::Facts();
    return device.platform == DevicePlatform::Android && device.osLevel < minimalAndroidVersion;
}

void SafeAreaCanvas::Created()
{
    if (IsDisabledByPlatform())
        SetEnabled(false);
    for (SafeAreaPanel* panel : Object().GetAllInChildren<SafeAreaPanel>(true))
        panelsWithSafeAreaReaction.push_back(panel);
}

void SafeAreaCanvas::Frame()
{
    if (lastScreen != Vector2(Screen::Width(), Screen::Height())) // the first frame, or the phone was turned
        ApplyNewSafeArea();
    slowCheckArea.ProceedOnFixedUpdate(Time::UnscaledDelta());
}

void SafeAreaCanvas::CheckSafeArea()
{
    const Rect area = AndroidSafeArea::GetSafeArea();
    if (area.Position() != lastSafeArea.Position() || area.Size() != lastSafeArea.Size())
        ApplyNewSafeArea();
}

void SafeAreaCanvas::ApplyNewSafeArea()
{
    lastScreen = Vector2(Screen::Width(), Screen::Height());
    lastSafeArea = AndroidSafeArea::GetSafeArea();
    ResizePanels();
}

void SafeAreaCanvas::ResizePanels()
{
    const auto toAnchor = [](float x, float y) { return Vector2(x / Screen::Width(), y / Screen::Height()); };
    for (const Ref<SafeAreaPanel>& panel : panelsWithSafeAreaReaction)
        if (panel)
            panel->SetAnchors(toAnchor(lastSafeArea.x, lastSafeArea.y),
                              toAnchor(lastSafeArea.Right(), lastSafeArea.Top()));
}
