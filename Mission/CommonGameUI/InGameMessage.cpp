#include "Mission/CommonGameUI/InGameMessage.h"

#include <algorithm>

static const ComponentClass<InGameMessage> componentClass{"InGameMessage"};

void InGameMessage::Describe(Fields& fields)
{
    fields("messageRoot", messageRoot)("messageBody", messageBody)("messageText", messageText);
    fields("messageIcon", messageIcon)("messageCanvas", messageCanvas);
    fields("yOffsetByTime", yOffsetByTime)("yOffsetScale", yOffsetScale)("alphaByTime", alphaByTime);
}

void InGameMessage::Setup(std::string_view message, const Colour& colour, Sprite* icon)
{
    currentAnimationProgress = 0.0f;
    currentLifeTime = 0.0f;
    messageIcon->Object().SetActive(icon != nullptr);
    messageIcon->SetSprite(icon);
    messageText->SetAlignment(icon ? Alignment::MiddleRight : Alignment::MiddleCentre);
    messageText->SetText(std::string(message));
    messageText->SetColour(colour);
    Animate();
}

void InGameMessage::ShowAt(Vector2 position)
{
    messageRoot->SetAnchoredPosition(position);
    Object().SetActive(true);
}

void InGameMessage::UpdateProcess(float delta)
{
    currentAnimationProgress = std::clamp(currentAnimationProgress + delta, 0.0f, 1.0f);
    currentLifeTime += delta;
    Animate();
}

void InGameMessage::Animate()
{
    messageCanvas->SetAlpha(alphaByTime.Evaluate(currentAnimationProgress));
    messageBody->SetAnchoredPosition({0.0f, yOffsetByTime.Evaluate(currentAnimationProgress) * yOffsetScale});
}
