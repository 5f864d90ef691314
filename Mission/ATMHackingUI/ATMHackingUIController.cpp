#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Mission/ATMHackingUI/IATMHackingUIController.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"

#include <algorithm>
#include <cmath>
#include <utility>

class ATMHackingUIController final : public BaseUIController, public IATMHackingUIController, public ITimeScaleChanger
{
public:
    void SetCriticalDistance(float value) override { criticalDistance = value; }
    void SetScheme(const std::vector<Vector2>& newScheme) override;
    bool CheckDistance() override;
    bool CheckDestination() const override
    {
        return !scheme.empty() && Distance(Handle(), scheme.back()) < criticalDistance;
    }
    void SetTime(float value) override
    {
        const int seconds = std::isfinite(value) && value > 0.0f ? static_cast<int>(value) : 0;
        if (std::exchange(time, seconds) != seconds)
            atmHackingView->SetTime(seconds);
    }
    void ResetScheme() override
    {
        atmHackingView->ResetPosition();
        lastPosition = Handle();
    }

    void OnOpen() override
    {
        BaseUIController::OnOpen();
        cameraManager->SetCameraState(false);
        timeScaleManager->Pause(*this);
        commonGameView->Hide(*this);
    }
    void OnClose() override
    {
        if (IsOpened()) // else the menu has taken its place, and needs no city either
            cameraManager->SetCameraState(true);
        BaseUIController::OnClose();
        timeScaleManager->Resume(*this);
        commonGameView->Unhide(*this);
    }

private:
    static constexpr int DeltaCount = 10; // samples on a way of the critical distance

    Vector2 Handle() const
    {
        const Vector3 position = atmHackingView->GetHandlePosition();
        return {position.x, position.y};
    }
    bool IsOnPath(Vector2 point) const;

    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IATMHackingView> atmHackingView;
    Inject<ICameraManager> cameraManager;
    Inject<ICommonGameView> commonGameView;

    std::vector<Vector2> scheme;
    int time = -1; // whole seconds, as shown
    float criticalDistance = 0.0f;
    Vector2 lastPosition; // of the handle at the last check
};
static const ComponentClass<ATMHackingUIController> componentClass{"ATMHackingUIController", Singleton};

void ATMHackingUIController::SetScheme(const std::vector<Vector2>& newScheme)
{
    scheme = newScheme;
    atmHackingView->ClearGraphicScheme();
    atmHackingView->CreateGraphicScheme(scheme, 2.0f * criticalDistance);
    atmHackingView->SetStartHandlePosition({scheme.front().x, scheme.front().y, 0.0f});
    ResetScheme();
}

// Whoever cuts a corner leaves the path, however fast.
bool ATMHackingUIController::CheckDistance()
{
    const Vector2 goal = Handle();
    const float way = Distance(lastPosition, goal);
    if (way == 0.0f)
        return true;
    if (criticalDistance <= 0.0f)
        return false;
    const float step = criticalDistance / DeltaCount;
    for (float gone = step; gone < way; gone += step)
        if (!IsOnPath(lastPosition + (goal - lastPosition) * (gone / way)))
            return false;
    lastPosition = goal;
    return IsOnPath(goal);
}

// Beside a stretch, or just before its beginning.
bool ATMHackingUIController::IsOnPath(Vector2 point) const
{
    for (size_t i = 0; i + 1 < scheme.size(); ++i)
    {
        const Vector2 stretch = scheme[i + 1] - scheme[i];
        const Vector2 direction = stretch.Normalised();
        const Vector2 way = point - scheme[i];
        const float along = way.x * direction.x + way.y * direction.y;
        const float aside = std::abs(way.x * direction.y - way.y * direction.x);
        if (aside <= criticalDistance && (along >= 0.0f ? along <= stretch.Length() : way.Length() < criticalDistance))
            return true;
    }
    return false;
}
