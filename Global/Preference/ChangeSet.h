#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/Preference/ICryptographyManager.h"
#include "Global/Preference/IJSONSerializer.h"
#include "Global/Preference/ISerializationKeyBuilder.h"

// A step from one format of the stored data to the next. It may be interrupted and run again, so it must do no harm to
// what it has already changed.
// A preference lies in the entry BuildKey(Encrypt("names") + key), and so does the list of all keys. What isn't there
// yet is taken over afterwards from BuildKey(key), where older releases keep it.
class ChangeSet : public Component, public virtual IBean
{
public:
    // The format that the step leads to.
    virtual int Version() const = 0;
    virtual void ApplyChanges() = 0;

protected:
    Inject<ISerializationKeyBuilder> keyBuilder;
    Inject<ICryptographyManager> cryptographyManager;
    Inject<IJSONSerializer> jsonSerializer;
};
