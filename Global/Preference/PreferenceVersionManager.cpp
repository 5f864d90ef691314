#include "Global/Preference/PreferenceVersionManager.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Global/Preference/ChangeSet.h"

#include <algorithm>

static const ComponentClass<PreferenceVersionManager> componentClass{"PreferenceVersionManager"};

namespace
{
constexpr const char* VersionKey = "version";
constexpr int Version = 3;
}

void PreferenceVersionManager::PostResolved()
{
    KeyValueStore& store = KeyValueStore::Main();
    const std::string entry = keyBuilder->BuildKey(VersionKey);
    ApplyChangeSets(store.GetInt(entry));

    // Last, and in one write with the changes: a start that is interrupted before does it all again.
    store.SetInt(entry, Version);
    store.Save();
}

void PreferenceVersionManager::ApplyChangeSets(int oldVersion)
{
    std::vector<ChangeSet*> changeSets = Object().GetAll<ChangeSet>();
    std::erase_if(changeSets, [&](const ChangeSet* changeSet)
                  { return changeSet->Version() <= oldVersion || changeSet->Version() > Version; });
    std::ranges::stable_sort(changeSets, {}, &ChangeSet::Version);
    for (ChangeSet* changeSet : changeSets)
        changeSet->ApplyChanges();
}
