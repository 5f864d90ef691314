#include "Common/ShopPreviewManager/FigureDisplay.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Interface/LayoutRect.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/SlotsManager/ISlotsManager.h"

static const ComponentClass<FigureDisplay> componentClass{"FigureDisplay"};

FigureDisplay::FigureDisplay() = default;
FigureDisplay::~FigureDisplay() = default;

void FigureDisplay::Describe(Fields& fields)
{
    fields("mannequinPrefab", mannequinPrefab)("category", category);
}

void FigureDisplay::OnFocus()
{
    if (mannequin || !Object().IsActive()) // not every screen shows its figure
        return;
    shopPreviewManager->ViewModel(*mannequinPrefab, category, *Object().Get<LayoutRect>(), false);
    mannequin = shopPreviewManager->GetTargetModel()->GetInChildren<ShopMannequin>();
    mannequin->Init(*poolManager, *databaseManager, *preferenceManager);
    std::vector<const ClothesInfo*> clothes;
    slotsManager->GetAllEquippedClothes(clothes);
    mannequin->SetClothes(clothes);
}

void FigureDisplay::SwitchedOff()
{
    if (!mannequin)
        return;
    mannequin->DeInit();
    shopPreviewManager->StopShow();
    mannequin = nullptr;
}
