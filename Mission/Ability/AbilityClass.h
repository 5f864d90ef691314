#pragma once

#include "Mission/Ability/IAbility.h"

#include <memory>
#include <string>
#include <string_view>

// Makes an ability's controller known by the name that catalogue entries use:
// `static const AbilityClass<KickAbilityController> abilityClass{"KickAbilityController"};`
class AbilityClassInfo
{
public:
    // Fails with an InvalidCastException for a name that is no controller's.
    static std::unique_ptr<IAbility> Create(std::string_view name);

protected:
    AbilityClassInfo(std::string name, std::unique_ptr<IAbility> (*create)());
};

template <class T>
class AbilityClass final : public AbilityClassInfo
{
public:
    explicit AbilityClass(std::string name)
        : AbilityClassInfo(std::move(name), []() -> std::unique_ptr<IAbility> { return std::make_unique<T>(); })
    {
    }
};
