#pragma once

#include "Engine/Objects/Component.h"
#include "Global/Preference/ISerializationKeyBuilder.h"

class SerializationKeyBuilder final : public Component, public ISerializationKeyBuilder
{
public:
    const std::string& GetSerializationPostfix() const override { return postfix; }
    std::string BuildKey(std::string_view text) const override { return prefix + std::string(text); }

    void Describe(Fields& fields) override;

private:
    std::string prefix;
    std::string postfix;
};
