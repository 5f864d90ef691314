#include "Mission/Tutorial/TutorialView.h"

#include "Engine/Interface/Canvas.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

static const ComponentClass<TutorialView> componentClass{"TutorialView", Singleton};

namespace
{
constexpr float FigureLeft = 0.41f; // where the player's figure is, as parts of the screen's width
constexpr float FigureRight = 0.52f;
constexpr float DescriptionMargin = 24.0f; // to the edges of the screen, in canvas units

Vector2 MiddleOnScreen(const LayoutRect& rect)
{
    const auto corners = rect.WorldCorners();
    const Vector3 middle = (corners[0] + corners[2]) / 2.0f;
    return {middle.x, middle.y};
}

void MoveMiddleTo(LayoutRect& rect, Vector2 point)
{
    const Vector2 way = point - MiddleOnScreen(rect);
    rect.Object().SetPosition(rect.Object().Position() + Vector3(way.x, way.y, 0.0f));
}

// The description's middle, moved above or below the board on which the element lies: there stand a name and numbers
// that the player wants to read.
Vector2 OffItsBoard(Vector2 middle, Vector2 half, bool isAbove, const SceneObject& element)
{
    const SceneObject* board = element.Parent();
    while (board && !board->Get<Graphic>())
        board = board->Parent();
    if (!board)
        return middle;
    const auto corners = board->Get<LayoutRect>()->WorldCorners();
    const Vector3 low = corners[0], high = corners[2];
    if (middle.x + half.x <= low.x || middle.x - half.x >= high.x)
        return middle;
    return {std::max(std::min(middle.x, high.x - half.x), low.x + half.x), isAbove ? high.y + half.y : low.y - half.y};
}
}

void TutorialView::Describe(Fields& fields)
{
    fields("pointers", pointers)("descriptionPanel", descriptionPanel)("descriptionText", descriptionText);
    fields("descriptionArrow", descriptionArrow)("skipTutorialButton", skipTutorialButton);
    fields("gameTutorialSkipButton", gameTutorialSkipButton);
    fields.Operation("SkipTutorialClick", &TutorialView::SkipTutorialClick);
    fields.Operation("GameTutorialSkipClick", &TutorialView::GameTutorialSkipClick);
}

void TutorialView::ToggleDescription(bool status)
{
    descriptionPanel->Object().SetActive(status);
    descriptionArrow->Object().SetActive(status);
}

void TutorialView::TogglePointer(bool status)
{
    if (currentPointer)
        currentPointer->pointerPanel->SetActive(status);
}

void TutorialView::SetPointerArea(Canvas& targetCanvas, LayoutRect& target, TutorialPointerType pointerType)
{
    TogglePointer(false);
    const auto found = std::ranges::find(pointers, pointerType, &Pointer::pointerType);
    if (found == pointers.end())
        throw std::runtime_error(fmt::format("Not found tutorial pointer for type '{}'.", ::ToText(pointerType)));
    currentPointer = &*found;
    lastTargetTransform = &target;
    lastTargetCanvas = &targetCanvas;
    TogglePointer(true);
}

// After all that may move the element.
void TutorialView::LateFrame()
{
    if (!currentPointer)
        return;
    if (currentPointer->pointerImage && lastTargetTransform && lastTargetCanvas)
        PlacePointer();
    PlaceDescription();
}

void TutorialView::PlacePointer()
{
    LayoutRect& image = *currentPointer->pointerImage->Object().Get<LayoutRect>();
    const float scale = lastTargetCanvas->ScaleFactor() / image.GetCanvas()->ScaleFactor();
    image.SetSize(lastTargetTransform->Size() * scale);
    MoveMiddleTo(image, MiddleOnScreen(*lastTargetTransform));
}

// Towards the middle of the screen, touching a corner of the place, but beside the player's figure where there is room.
// Halfway up it goes down: above stands what to do.
void TutorialView::PlaceDescription()
{
    const LayoutRect& place = *currentPointer->placeForDescription;
    const float scale = place.GetCanvas()->ScaleFactor();
    const Vector2 middle = MiddleOnScreen(place);
    const Vector2 screen{static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
    const Vector2 inwards{middle.x > screen.x / 2.0f ? -1.0f : 1.0f, middle.y > screen.y * 0.4f ? -1.0f : 1.0f};

    const Vector2 half = descriptionPanel->Size() * (scale / 2.0f);
    const Vector2 margin = half + Vector2::One * (DescriptionMargin * scale);
    Vector2 panel = middle + inwards * (half + place.Size() * (scale / 2.0f));
    if (currentPointer->pointerType != TutorialPointerType::ForPauseShop)
        panel.x = inwards.x > 0.0f ? std::min(panel.x, screen.x * FigureLeft - half.x)
                                   : std::max(panel.x, screen.x * FigureRight + half.x);
    panel.x = std::clamp(panel.x, margin.x, std::max(margin.x, screen.x - margin.x));
    if (currentPointer->pointerType == TutorialPointerType::ForPauseShop && lastTargetTransform)
        panel = OffItsBoard(panel, half, inwards.y > 0.0f, lastTargetTransform->Object());
    panel.y = std::clamp(panel.y, margin.y, std::max(margin.y, screen.y - margin.y));
    MoveMiddleTo(*descriptionPanel, panel);

    const Vector2 arrow = middle + inwards * ((place.Size() - descriptionArrow->Size()) * (scale / 2.0f));
    MoveMiddleTo(*descriptionArrow, arrow);
    const Vector2 back = middle - arrow;
    if (back.Length() > 1e-5f)
        descriptionArrow->Object().SetRotation(
            Quaternion::AngleAxis(std::atan2(-back.x, back.y) * RadiansToDegrees, Vector3::Forward));
}
