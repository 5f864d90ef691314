#include "Mission/DefaultUI/DefaultView.h"

#include "Engine/Input/Pointer.h"

#include <algorithm>
#include <fmt/format.h>

static const ComponentClass<DefaultView> componentClass{"DefaultView"};

void DefaultView::Describe(Fields& fields)
{
    fields("interactButton", interactButton)("interactButtonImage", interactButtonImage);
    fields("aerostatBindButton", aerostatBindButton)("aerostatUnbindButton", aerostatUnbindButton);
    fields("sprintButton", sprintButton)("jumpInWaterButton", jumpInWaterButton)("parachuteButton", parachuteButton);
    fields("selfieStickButton", selfieStickButton)("grenadeButton", grenadeButton);
    fields("shootButtons", shootButtons)("rightControllPanels", rightControllPanels);
    fields("crosshair", crosshair)("crosshairParts", crosshairParts);
    fields("hitMark", hitMark)("hitMarkImages", hitMarkImages);
    fields("normalHitColor", normalHitColor)("criticalHitColor", criticalHitColor);

    fields.Operation("TouchPadPointerDown", &DefaultView::TouchPadPointerDown);
    fields.Operation("TouchPadPointerUp", &DefaultView::TouchPadPointerUp);
    fields.Operation("SetGrenadeVisible", &DefaultView::SetGrenadeVisible);
}

void DefaultView::PostResolved()
{
    BaseView::PostResolved();
    for (const RightControll& panel : rightControllPanels)
        panel.panel->SetActive(false);
    for (const Ref<SpriteImage>& part : crosshairParts)
        crosshairPartsDefaultPositions.push_back(part->GetRect().AnchoredPosition());
    ToggleParachuteButton(false);
}

void DefaultView::ChangeRightControlPanel(RightControllPanelType type)
{
    if (currentRightControllPanel && currentRightControllPanel->type == type)
        return;
    if (currentRightControllPanel)
        currentRightControllPanel->panel->SetActive(false);
    const auto panel = std::ranges::find(rightControllPanels, type, &RightControll::type);
    if (panel == rightControllPanels.end())
        throw std::runtime_error(fmt::format("Not found right controll panel for type '{}'.", ::ToText(type)));
    panel->panel->SetActive(true);
    sprintButton->SetActive(panel->sprintStatus);
    currentRightControllPanel = &*panel;
}

void DefaultView::SetCrosshairScatter(float scatter)
{
    for (size_t i = 0; i < crosshairParts.size(); ++i)
        crosshairParts[i]->GetRect().SetAnchoredPosition(crosshairPartsDefaultPositions[i] * (1.0f + scatter));
}

void DefaultView::ControllHitMark(bool status, float alpha, bool isCritical)
{
    hitMark->SetAlpha(status ? alpha : 0.0f); // switching it off and on would ask for memory with each hit
    for (const Ref<SpriteImage>& image : hitMarkImages)
        image->SetColour(isCritical ? criticalHitColor : normalHitColor);
}

void DefaultView::SetShootButtonState(bool state)
{
    for (const Ref<InputShootButton>& button : shootButtons)
        button->SetEnabled(state);
}

void DefaultView::TouchPadPointerDown(Pointer& pointer)
{
    if (!downEventData)
        downEventData = &pointer;
}

void DefaultView::TouchPadPointerUp(Pointer& pointer)
{
    constexpr float MinDistanceToDrag = 10.0f; // pixels
    if (downEventData != &pointer)
        return;
    downEventData = nullptr;
    if (!pointer.isLost && Distance(pointer.position, pointer.pressPosition) <= MinDistanceToDrag)
        controller->OnScreenClick({pointer.position.x, pointer.position.y, 0.0f});
}
