#include "Common/PanelManager/VehicleBaseView.h"

#include "Engine/Interface/SpriteImage.h"

void VehicleBaseView::Describe(Fields& fields)
{
    fields("crossHair", crossHair);
    fields("mainShootButton", mainShootButton)("mainShootButtonIcon", mainShootButtonIcon);
    fields("secondShootButton", secondShootButton)("secondButtonIcon", secondButtonIcon);
}

void VehicleBaseView::SetMainShootButtonIcon(Sprite* icon)
{
    if (!ownShootIcon)
        ownShootIcon = mainShootButtonIcon->GetSprite();
    mainShootButtonIcon->SetSprite(icon ? icon : ownShootIcon);
}

void VehicleBaseView::SetSecondShootButtonIcon(Sprite* icon)
{
    secondButtonIcon->SetSprite(icon);
}
