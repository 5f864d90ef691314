#include "Bindero/Core/Inject.h"
#include "Common/Texts/Texts.h"
#include "Engine/Interface/Text.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Storage/IStorageManager.h"

// How much of a currency the player has, in few characters.
class AmountDisplay final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IStorageManager>;

    void PostResolved() override
    {
        storageManager->AddListener<StorageChangeCountEvent>(
            this, &AmountDisplay::OnChange, isGlobalContext ? EventContextType::Global : EventContextType::Scene);
        amountText->SetText(FormatNumber(storageManager->GetItemCount(type)));
    }
    void Describe(Fields& fields) override
    {
        fields("amountText", amountText)("type", type)("isGlobalContext", isGlobalContext);
    }

private:
    void OnChange(const StorageEventParametrs& parametrs)
    {
        if (parametrs.itemId == type)
            amountText->SetText(FormatNumber(parametrs.newValue));
    }

    // Set by designers
    Ref<Text> amountText;
    std::string type;             // the currency's key
    bool isGlobalContext = false; // it outlives the scene

    Inject<IStorageManager> storageManager;
};
static const ComponentClass<AmountDisplay> componentClass{"AmountDisplay"};
