#include "Mission/Inventory/Consumables.h"

#include "Common/Input/IInputManager.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/Player/IPlayerManager.h"

Consumables::Consumables() = default;

void Consumables::Describe(Fields& fields)
{
    Required(fields)("usableRepairKit", usableRepairKit)("usableArmor", usableArmor)("usableMedKit", usableMedKit);
}

void Consumables::Prepare()
{
    inputManager->SubscribeToInputEvent(InputType::UseRepaitKit, this, &Consumables::OnRepairKitInput);
    inputManager->SubscribeToInputEvent(InputType::UseArmor, this, &Consumables::OnArmorInput);
    inputManager->SubscribeToInputEvent(InputType::UseMedKit, this, &Consumables::OnMedKitInput);
    canvasManager->AddListener<PauseActivateEvent>(this, &Consumables::OnMenuOpened);
    const UsableItemServices services{*storageManager, *preferenceManager, *canvasManager,        *playerManager,
                                      *soundManager,   *vfxManager,        *gameStatisticsManager};
    usableRepairKit->InitItem(services, *currentActorProcessor);
    usableArmor->InitItem(services);
    usableMedKit->InitItem(services);
}

// Not in the menu: in the shop one sees what one has bought. But already in the frame in which the game goes on, since
// the next one may kill the player, and while he is asked whether he wants to live on.
void Consumables::Process()
{
    isInMenu = isInMenu && Time::Scale() == 0.0f;
    if (isInMenu)
        return;
    for (BaseUsableItem* item : All())
        item->ProcessUpdate();
}

void Consumables::UseExtra(std::string_view name)
{
    for (BaseUsableItem* item : All())
        if (item->GetItemName() == name)
        {
            storageManager->ChangeItemCount(name, 1);
            item->UseItem();
        }
}

void Consumables::UseFromInput(BaseUsableItem& item, float value)
{
    if (value != 1.0f || !playerManager->IsAlive() || item.HasJustRunOut())
        return;
    if (!storageManager->IsItemBought(item.GetItemName()))
        commonGameView->OpenShopOnCurrentItem(item.GetItemName());
    item.UseItem();
}

// Without any left, an ad can bring one.
void Consumables::OnMedKitInput(float value)
{
    if (value != 1.0f || !playerManager->IsAlive() || usableMedKit->HasJustRunOut())
        return;
    if (storageManager->IsItemBought(usableMedKit->GetItemName()) || !adsManager->IsRewardReady(false))
        return UseFromInput(*usableMedKit, value);
    commonGameUIController->OpenAidKitDialog(
        [consumables = Ref(this)]
        {
            if (consumables)
                consumables->storageManager->ChangeItemCount(consumables->usableMedKit->GetItemName(), 1);
        },
        [consumables = Ref(this)]
        {
            if (consumables)
                consumables->UseFromInput(*consumables->usableMedKit, 1.0f);
        });
}
