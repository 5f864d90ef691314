#include "Common/PrivacyPolicy/PrivacyPolicyPrefs.h"

#include "Engine/Storage/KeyValueStore.h"

bool PrivacyPolicyPrefs::GetBool(const char* key)
{
    return KeyValueStore::Main().GetInt(key) == 1;
}

void PrivacyPolicyPrefs::SetBool(const char* key, bool value)
{
    KeyValueStore::Main().SetInt(key, value);
    KeyValueStore::Main().Save();
}

bool PrivacyPolicyPrefs::MayNeedConsent()
{
    return KeyValueStore::Main().GetInt(PrivacyPolicyKeysContainer::EuropeanUserKey, 1) == 1;
}
