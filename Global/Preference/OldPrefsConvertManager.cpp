#include "Global/Preference/OldPrefsConvertManager.h"

#include "Engine/Log/Log.h"
#include "Engine/Storage/KeyValueStore.h"

#include <limits>

static const ComponentClass<OldPrefsConvertManager> componentClass{"OldPrefsConvertManager"};

namespace
{
constexpr const char* OldPrefsWasChecked = "OldPrefsWasChecked";
}

void OldPrefsConvertManager::Describe(Fields& fields)
{
    fields("gemPref", gemPref);
}

void OldPrefsConvertManager::PostResolved()
{
    if (preferenceManager->LoadValue(OldPrefsWasChecked, false))
        return;
    constexpr int64_t most = std::numeric_limits<int>::max();
    const int64_t gems = std::min(ReadOldGems(), most);
    if (gems > 0)
        storageManager->SetGems(static_cast<int>(std::min(storageManager->Gems() + gems, most)));
    preferenceManager->SaveValue(OldPrefsWasChecked, true);
}

int64_t OldPrefsConvertManager::ReadOldGems() const
{
    const std::string text = gemPref.empty() ? gemPref : KeyValueStore::Main().GetText(gemPref);
    if (text.empty())
        return 0;
    try
    {
        return jsonSerializer->Deserialize<int64_t>(text);
    }
    catch (const DataError&)
    {
        Log::Warning("The gems of an older release cannot be read");
        return 0;
    }
}
