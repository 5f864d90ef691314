#pragma once

#include "Global/Preference/ChangeSet.h"

// Encrypts what the first releases stored as plain text.
class Encrypt final : public ChangeSet
{
public:
    int Version() const override { return 1; }
    void ApplyChanges() override;

private:
    // Returns the plain text of an entry, which is encrypted from now on.
    std::string EncryptEntry(const std::string& entry);
};
