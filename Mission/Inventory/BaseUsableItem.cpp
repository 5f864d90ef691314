#include "Mission/Inventory/BaseUsableItem.h"

#include "Common/Database/ContentNames.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"

void BaseUsableItem::Describe(Fields& fields)
{
    fields("itemType", itemType, ContentNames::Item)("useSound", useSound, ContentNames::Sound)(
        "visualEffect", visualEffect, ContentNames::Effect);
    fields("valueProcentForAuto", valueProcentForAuto);
}

void BaseUsableItem::InitItem(const UsableItemServices& newServices)
{
    services.emplace(newServices);
    itemCount = services->storage.GetItemCount(itemType);
    services->storage.AddListener<StorageChangeCountEvent>(this, &BaseUsableItem::OnCountChanged);
    services->canvas.AddListener<PauseDeactivateEvent>(this, &BaseUsableItem::OnPauseEnded);
    ReadSetting();
}

void BaseUsableItem::ReadSetting()
{
    canAutoUse = services->preferences.LoadValue("AutoUseConsumables", true);
}

void BaseUsableItem::OnCountChanged(const StorageEventParametrs& parametrs)
{
    if (parametrs.itemId == itemType)
        itemCount = parametrs.newValue;
}

void BaseUsableItem::UseItem()
{
    if (!CanUse())
        return;
    services->sound.Play(useSound, 1.0f);
    vfxParams.Set(visualEffect, services->player.GetCurrentPlayerPresenter().GetTransformForEffects());
    services->vfx.PlayEffect(vfxParams);
    Apply();
    services->storage.ChangeItemCount(itemType, -1);
    useTime = Time::UnscaledNow();
}

bool BaseUsableItem::HasJustRunOut() const
{
    constexpr double moment = 0.5; // seconds
    return itemCount == 0 && Time::UnscaledNow() < useTime + moment;
}

void BaseUsableItem::ProcessUpdate()
{
    if (canAutoUse && CanUse() && IsNeeded())
        UseItem();
}
