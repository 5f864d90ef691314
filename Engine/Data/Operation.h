#pragma once

#include "Engine/Objects/Ref.h"
#include "Engine/Objects/TypeKey.h"

#include <string>
#include <type_traits>
#include <variant>

class Component;
class SceneObject;
struct Pointer;

// What a data file or a widget hands to an operation.
using OperationValue =
    std::variant<std::monostate, bool, int, float, std::string, Ref<SceneObject>, Ref<Component>, Pointer*>;

// An operation of a component that data files can name: without an argument, or with one.
class Operation
{
public:
    virtual ~Operation() = default;

    // A value of the kind that the operation takes.
    virtual OperationValue Argument() const = 0;

    // The class or interface of the component that it takes, if it takes one.
    virtual const TypeKey* ArgumentType() const { return nullptr; }

    // The value must be of the kind of Argument().
    virtual void Call(Component& component, const OperationValue& value) const = 0;
};

// How an argument is kept as an OperationValue, and taken out of it again.
template <class Argument>
struct ArgumentKind
{
    using Kept = Argument;
    static const Argument& Get(const Argument& kept) { return kept; }
};
template <class Argument>
requires std::is_enum_v<Argument>
struct ArgumentKind<Argument>
{
    using Kept = int;
    static Argument Get(int kept) { return static_cast<Argument>(kept); }
};
template <>
struct ArgumentKind<Pointer>
{
    using Kept = Pointer*;
    static Pointer& Get(Pointer* kept) { return *kept; }
};
template <>
struct ArgumentKind<SceneObject*>
{
    using Kept = Ref<SceneObject>;
    static SceneObject* Get(const Ref<SceneObject>& kept) { return kept.Get(); }
};
template <class T>
struct ArgumentKind<T*>
{
    using Kept = Ref<Component>;
    static T* Get(const Ref<Component>& kept) { return dynamic_cast<T*>(kept.Get()); }
    static const TypeKey& Key() { return KeyOf<T>(); }
};

template <class T>
class PlainOperation final : public Operation
{
public:
    explicit PlainOperation(void (T::*operation)()) : operation(operation) {}
    OperationValue Argument() const override { return {}; }
    void Call(Component& component, const OperationValue&) const override { (static_cast<T&>(component).*operation)(); }

private:
    void (T::*operation)();
};

template <class T, class A>
class ArgumentOperation final : public Operation
{
    using Kind = ArgumentKind<std::remove_cvref_t<A>>;

public:
    explicit ArgumentOperation(void (T::*operation)(A)) : operation(operation) {}
    OperationValue Argument() const override { return typename Kind::Kept{}; }
    const TypeKey* ArgumentType() const override
    {
        if constexpr (requires { Kind::Key(); })
            return &Kind::Key();
        else
            return nullptr;
    }
    void Call(Component& component, const OperationValue& value) const override
    {
        (static_cast<T&>(component).*operation)(Kind::Get(std::get<typename Kind::Kept>(value)));
    }

private:
    void (T::*operation)(A);
};
