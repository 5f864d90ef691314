#pragma once

#include "Common/Database/IDatabaseManager.h"
#include "Engine/Data/AssetCheck.h"
#include "Engine/Objects/TypeName.h"

#include <fmt/format.h>

#include <functional>
#include <map>
#include <memory>
#include <string>

// The subclasses of a type that data may ask for by name. Each makes itself known beside its code:
// `static const ClassesByName<IAbility>::Known<KickAbilityController> abilityClass{"KickAbilityController"};`
template <class Base>
class ClassesByName final
{
public:
    template <class T>
    struct Known
    {
        explicit Known(std::string name)
        {
            All().emplace(std::move(name), []() -> std::unique_ptr<Base> { return std::make_unique<T>(); });
        }
    };

    // Fails with an InvalidCastException for a name that none of them has.
    static std::unique_ptr<Base> Create(std::string_view name)
    {
        const auto found = All().find(name);
        if (found == All().end())
            throw InvalidCastException(Fault(name));
        return found->second();
    }

    // For the check of an asset that names one of them.
    static void Require(AssetFaults& faults, std::string field, std::string_view name)
    {
        faults.Require(All().contains(name), std::move(field), Fault(name));
    }

private:
    static std::string Fault(std::string_view name) { return fmt::format("'{}' is no {}", name, TypeName<Base>()); }

    static auto& All()
    {
        static std::map<std::string, std::unique_ptr<Base> (*)(), std::less<>> all;
        return all;
    }
};
