#include "Global/Preference/Encrypt.h"

#include "Engine/Log/Log.h"
#include "Engine/Storage/KeyValueStore.h"

static const ComponentClass<Encrypt> componentClass{"Encrypt"};

void Encrypt::ApplyChanges()
{
    const std::string keys = EncryptEntry(keyBuilder->BuildKey(keyBuilder->GetSerializationPostfix()));
    if (keys.empty())
        return;
    try
    {
        for (const std::string& key : jsonSerializer->Deserialize<std::vector<std::string>>(keys))
            EncryptEntry(keyBuilder->BuildKey(key));
    }
    catch (const DataError&)
    {
        Log::Warning("The old list of preferences is damaged");
    }
}

std::string Encrypt::EncryptEntry(const std::string& entry)
{
    KeyValueStore& store = KeyValueStore::Main();
    const std::string text = store.GetText(entry);
    try
    {
        return cryptographyManager->Decrypt(text);
    }
    catch (const std::exception&)
    {
        // Still plain.
        store.SetText(entry, cryptographyManager->Encrypt(text));
        return text;
    }
}
