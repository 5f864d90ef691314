#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/Preference/IJSONSerializer.h"
#include "Global/Preference/IOldPrefsConvertManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Storage/IStorageManager.h"

class OldPrefsConvertManager final : public Component, public IOldPrefsConvertManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<IStorageManager, IPreferenceManager>;

    void Describe(Fields& fields) override;
    void PostResolved() override;

private:
    int64_t ReadOldGems() const;

    // Set by designers
    std::string gemPref; // the entry in the device's store

    Inject<IStorageManager> storageManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IJSONSerializer> jsonSerializer;
};
