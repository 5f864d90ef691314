#include "Mission/CommonGameUI/BaseTip.h"

static const ComponentClass<BaseTip> componentClass{"BaseTip"};

void BaseTip::Describe(Fields& fields)
{
    fields("animationElement", animationElement)("animator", animator)("tipName", tipName);
    fields.Operation("OnClick", &BaseTip::OnClick);
}

void BaseTip::Init(bool needShow)
{
    if (!needShow)
        return Object().SetActive(false);
    shouldActivate = true;
    animationElement->SetActive(false);
}

void BaseTip::ActivateAnimationElement()
{
    animationElement->SetActive(true);
    animator->SetBool(animationStateHash, true);
    shouldActivate = false;
}

void BaseTip::CloseTip()
{
    shouldActivate = false;
    animationElement->SetActive(false);
}

void BaseTip::Frame()
{
    if (shouldActivate)
        return;
    if (animationElement->IsActiveInHierarchy())
        animator->SetBool(animationStateHash, true);
    else
        Object().SetActive(false);
}
