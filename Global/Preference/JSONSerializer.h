#pragma once

#include "Engine/Objects/Component.h"
#include "Global/Preference/IJSONSerializer.h"

class JSONSerializer final : public Component, public IJSONSerializer
{
public:
    std::string Serialize(const StoredValue& value) const override;
    StoredValue Deserialize(std::string_view text) const override;

private:
    void Deserialize(std::string_view text, const FieldType& type, void* value) const override;
};
