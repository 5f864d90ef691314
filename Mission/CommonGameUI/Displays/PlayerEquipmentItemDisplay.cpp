#include "Bindero/Core/Inject.h"
#include "Common/Database/ContentNames.h"
#include "Engine/Interface/Text.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Storage/IStorageManager.h"

// How many of an item the player has.
class PlayerEquipmentItemDisplay final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IStorageManager>;

    void PostResolved() override
    {
        amountText->SetText(std::to_string(storageManager->GetItemCount(itemType)));
        storageManager->AddListener<StorageChangeCountEvent>(this, &PlayerEquipmentItemDisplay::OnChange);
    }
    void Describe(Fields& fields) override
    {
        fields("itemType", itemType, ContentNames::Item)("amountText", amountText);
    }

private:
    void OnChange(const StorageEventParametrs& parametrs)
    {
        if (parametrs.itemId == itemType)
            amountText->SetText(std::to_string(parametrs.newValue));
    }

    std::string itemType; // its key
    Ref<Text> amountText;
    Inject<IStorageManager> storageManager;
};
static const ComponentClass<PlayerEquipmentItemDisplay> componentClass{"PlayerEquipmentItemDisplay"};
