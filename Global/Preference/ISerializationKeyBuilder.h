#pragma once

#include "Bindero/Core/IBean.h"

#include <string>
#include <string_view>

// Names entries of the device's store. ChangeSet tells which ones hold preferences.
class ISerializationKeyBuilder : public virtual IBean
{
public:
    virtual const std::string& GetSerializationPostfix() const = 0;
    virtual std::string BuildKey(std::string_view text) const = 0;
};
