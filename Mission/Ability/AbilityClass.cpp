#include "Mission/Ability/AbilityClass.h"

#include "Common/Database/IDatabaseManager.h"

#include <map>

using CreateAbility = std::unique_ptr<IAbility> (*)();

static std::map<std::string, CreateAbility, std::less<>>& All()
{
    static std::map<std::string, CreateAbility, std::less<>> all;
    return all;
}

AbilityClassInfo::AbilityClassInfo(std::string name, CreateAbility create)
{
    All().emplace(std::move(name), create);
}

std::unique_ptr<IAbility> AbilityClassInfo::Create(std::string_view name)
{
    const auto found = All().find(name);
    if (found == All().end())
        throw InvalidCastException("'" + std::string(name) + "' is no ability's controller");
    return found->second();
}
