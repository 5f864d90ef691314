#include "Common/PanelManager/BaseView.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Input/Pointer.h"
#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Interface/Text.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Mission/ATMHackingUI/EchoEffect.h"
#include "Mission/ATMHackingUI/IATMHackingUIController.h"

#include <cmath>
#include <fmt/format.h>

// The path, and the handle that a finger drags along it. Letting go takes it back to the start. A stick moves it, too.
class ATMHackingView final : public BaseView,
                             public IATMHackingView,
                             public IBackButtonListener,
                             public IPointerDownHandler,
                             public IPointerUpHandler,
                             public IPotentialDragHandler,
                             public IDragHandler
{
public:
    using PostResolveDependency = Types<IPoolManager>;

    void PostResolved() override
    {
        BaseView::PostResolved();
        echoEffect->Init(*poolManager);
    }
    void Open() override
    {
        BaseView::Open();
        dragging = nullptr;
    }
    IUIController* GetCurrentController() const override { return atmHackingUIController; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void BackButtonClicked(bool) override
    {
        inputManager->RaiseLogicalInputEvent(InputType::MiniGameEnd, true);
        inputManager->RaiseLogicalInputEvent(InputType::MiniGameEnd, false);
    }

    float Width() const override { return schemeContainer->Width(); }
    float Height() const override { return schemeContainer->Height(); }
    void SetTime(int time) override { timeText->SetText(fmt::format("{:02}:{:02}", time / 60, time % 60)); }
    void CreateGraphicScheme(const std::vector<Vector2>& scheme, float width) override;
    void ClearGraphicScheme() override;
    Vector3 GetHandlePosition() const override
    {
        const Vector2 position = movableHandle->AnchoredPosition();
        return {position.x, position.y, 0.0f};
    }
    void SetStartHandlePosition(const Vector3& position) override { startPosition = {position.x, position.y}; }
    void ResetPosition() override
    {
        movableHandle->SetAnchoredPosition(startPosition);
        dragging = nullptr;
    }
    void MoveHandle(Vector2 way) override
    {
        if (!dragging)
            movableHandle->SetAnchoredPosition(movableHandle->AnchoredPosition() + way);
    }

    void PointerDown(Pointer& pointer) override;
    void PointerUp(Pointer& pointer) override
    {
        if (dragging == &pointer)
            ResetPosition();
    }
    void PotentialDrag(Pointer& pointer) override { pointer.usesDragThreshold = false; }
    void Drag(Pointer& pointer) override
    {
        if (dragging == &pointer)
            movableHandle->SetAnchoredPosition(PointOf(pointer));
    }

    void Describe(Fields& fields) override;

private:
    static constexpr float MovableDistance = 80.0f; // canvas units around the start: where a thumb may land

    Vector2 PointOf(const Pointer& pointer) const
    {
        return schemeContainer->ScreenToLocalPoint(pointer.position, pointer.pressCamera) +
               schemeContainer->Pivot() * schemeContainer->Size();
    }
    LayoutRect& DrawPart(const LayoutRect& prefab, Vector2 position, Vector2 size);

    // Set by designers
    Ref<Text> timeText;
    Ref<LayoutRect> movableHandle;
    Ref<LayoutRect> schemeContainer;
    Ref<LayoutRect> linePrefab;
    Ref<LayoutRect> pointPrefab;
    Ref<EchoEffect> echoEffect;

    Inject<IATMHackingUIController> atmHackingUIController;
    Inject<IPoolManager> poolManager;
    Inject<IInputManager> inputManager;

    std::vector<Ref<SceneObject>> drawnObjects;
    Pointer* dragging = nullptr; // the finger that holds the handle
    Vector2 startPosition;
};
static const ComponentClass<ATMHackingView> componentClass{"ATMHackingView"};

void ATMHackingView::Describe(Fields& fields)
{
    fields("timeText", timeText)("movableHandle", movableHandle)("schemeContainer", schemeContainer);
    fields("linePrefab", linePrefab)("pointPrefab", pointPrefab)("echoEffect", echoEffect);
}

void ATMHackingView::CreateGraphicScheme(const std::vector<Vector2>& scheme, float width)
{
    for (size_t i = 0; i < scheme.size(); ++i)
    {
        DrawPart(*pointPrefab, scheme[i], Vector2::One * width);
        if (i == 0)
            continue;
        const Vector2 way = scheme[i] - scheme[i - 1];
        LayoutRect& line = DrawPart(*linePrefab, (scheme[i - 1] + scheme[i]) / 2.0f, {way.Length(), width});
        line.Object().SetLocalRotation(
            Quaternion::AngleAxis(std::atan2(way.y, way.x) * RadiansToDegrees, Vector3::Forward));
    }
    movableHandle->Object().SetAsLastSibling();
}

LayoutRect& ATMHackingView::DrawPart(const LayoutRect& prefab, Vector2 position, Vector2 size)
{
    LayoutRect& part = poolManager->GetFromPool(prefab);
    part.Object().SetParent(&schemeContainer->Object());
    part.Object().SetLocalScale(Vector3::One);
    part.Object().SetLocalRotation(Quaternion::Identity);
    part.SetAnchors(Vector2::Zero, Vector2::Zero);
    part.SetAnchoredPosition(position);
    part.SetSize(size);
    drawnObjects.push_back(&part.Object());
    return part;
}

void ATMHackingView::ClearGraphicScheme()
{
    for (; !drawnObjects.empty(); drawnObjects.pop_back())
        poolManager->ReturnToPool(drawnObjects.back().Get());
}

void ATMHackingView::PointerDown(Pointer& pointer)
{
    if (!dragging && Distance(PointOf(pointer), startPosition) < MovableDistance)
        dragging = &pointer;
}
