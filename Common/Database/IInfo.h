#pragma once

#include <string>

// An entry of the catalogue.
class IInfo
{
public:
    virtual ~IInfo() = default;

    // Its unique key, such as "Item/RepairKit".
    virtual const std::string& GetName() const = 0;
};
