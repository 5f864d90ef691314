#pragma once

#include "Engine/Objects/TypeName.h"

#include <vector>

class Component;

// One for each class or interface by which the program asks for components, made before main begins.
class TypeKey
{
public:
    using Cast = void* (*)(Component&);

    TypeKey(std::string_view name, Cast cast);

    std::string_view Name() const { return name; }

    // 0, 1, 2, ... in no particular order.
    int Index() const { return index; }

    // The component as this type, or none when it isn't one. Slow: ask its ComponentClass instead.
    void* TryCast(Component& component) const { return cast(component); }

    static const std::vector<const TypeKey*>& All();

private:
    std::string_view name;
    Cast cast;
    int index;
};

template <class T>
struct TypeKeyHolder
{
    static inline const TypeKey key{TypeName<T>(),
                                    [](Component& component) -> void* { return dynamic_cast<T*>(&component); }};
};

template <class T>
const TypeKey& KeyOf()
{
    return TypeKeyHolder<T>::key;
}
