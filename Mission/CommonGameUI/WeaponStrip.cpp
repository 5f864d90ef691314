#include "Mission/CommonGameUI/WeaponStrip.h"

#include "Engine/Input/Pointer.h"
#include "Engine/Interface/Canvas.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"

#include <algorithm>
#include <cmath>
#include <utility>

void WeaponStrip::Describe(Fields& fields)
{
    fields("scrollableSelector", scrollableSelector);
    fields("scrollableSelectorLayoutGroup", scrollableSelectorLayoutGroup);
    fields("selectorImages", selectorImages)("currentWeaponImage", currentWeaponImage);
    fields("blockScrollableWeaponSelector", blockScrollableWeaponSelector);
}

void WeaponStrip::Start()
{
    startSelectorPos = scrollableSelector->AnchoredPosition();
    itemDistance = selectorImages.front()->GetRect().Width() + scrollableSelectorLayoutGroup->Spacing();
    Reset();
}

void WeaponStrip::Press(Pointer& pointer, const ICommonGameUIController& controller)
{
    if (!run.downEventData && controller.CanOpenWeaponSelectors())
        run.downEventData = &pointer;
}

bool WeaponStrip::Release(const Pointer& pointer)
{
    if (run.downEventData != &pointer)
        return false;
    const bool wasTap = !pointer.isLost && (!run.wasDrag || blockScrollableWeaponSelector);
    Reset();
    return wasTap;
}

void WeaponStrip::Frame(ICommonGameUIController& controller)
{
    const Pointer* pointer = run.downEventData;
    if (!pointer || blockScrollableWeaponSelector)
        return;
    if (!run.wasDrag)
    {
        if (!pointer->isDragging || Distance(pointer->position, pointer->pressPosition) <= MinDistanceToDrag)
            return;
        run.wasDrag = true;
        scrollableSelector->Object().SetActive(true);
        currentWeaponImage->SetActive(false);
        controller.RepaintScrollableSelector();
    }

    const float dragged =
        (pointer->position.x - pointer->pressPosition.x) / scrollableSelector->GetCanvas()->ScaleFactor();
    float scroll = dragged - itemDistance * static_cast<float>(run.switchCount);
    if (std::abs(scroll) > itemDistance * 0.5f)
    {
        run.switchCount += scroll >= 0.0f ? 1 : -1;
        controller.ScrollableSelectorSwitch(scroll > 0.0f);
        scroll = dragged - itemDistance * static_cast<float>(run.switchCount);
    }
    Fade(scroll);
    scrollableSelector->SetAnchoredPosition(startSelectorPos + Vector2{scroll, 0.0f});
}

// Images are the fainter, the farther they are from the middle. The outermost ones are still seen.
void WeaponStrip::Fade(float scroll)
{
    const int centre = ItemCount() / 2;
    const float alphaPart = 1.0f / static_cast<float>(centre + 1);
    for (int i = 0; i < ItemCount(); ++i)
    {
        const bool comesNearer = (scroll > 0.0f && i < centre) || (scroll < 0.0f && i > centre);
        const float moved = std::abs(scroll) / itemDistance * (comesNearer ? 1.0f : -1.0f);
        const float alpha = 1.0f - alphaPart * (static_cast<float>(std::abs(centre - i)) - moved);
        selectorImages[i]->SetAlpha(std::clamp(alpha, 0.0f, 1.0f));
    }
}

void WeaponStrip::Reset()
{
    run = {};
    scrollableSelector->SetAnchoredPosition(startSelectorPos);
    scrollableSelector->Object().SetActive(false);
    currentWeaponImage->SetActive(true);
}

void WeaponStrip::SetSprites(const std::vector<Sprite*>& sprites)
{
    for (size_t i = 0; i < std::min(sprites.size(), selectorImages.size()); ++i)
        selectorImages[i]->SetSprite(sprites[i]);
}
