#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Objects/ComponentClass.h"

#include <ranges>
#include <span>
#include <vector>

// A field that a context fills before its bean is started.
class InjectField : public AnnouncedMember
{
public:
    virtual const TypeKey& Key() const = 0;

    // Whether the field takes all beans of its type, or the first.
    virtual bool TakesAll() const = 0;

    // The beans, as the type of the key. None empties the field.
    virtual void Set(std::span<void* const> beans) = 0;

protected:
    explicit InjectField(const TypeKey& key) : AnnouncedMember(key, KeyOf<IBean>()) {}
    ~InjectField() = default;

    // Fails with a std::logic_error.
    [[noreturn]] void FailAsEmpty() const;
};

// The injected fields of a component, base classes first.
inline auto InjectFieldsOf(Component& bean)
{
    return bean.Class().AnnouncedMembers() |
           std::views::transform(
               [&bean](ptrdiff_t offset)
               {
                   void* member = reinterpret_cast<char*>(&bean) + offset;
                   return static_cast<InjectField*>(static_cast<AnnouncedMember*>(member));
               });
}

// The bean of type T. Using an empty one fails.
template <class T>
class Inject final : public InjectField
{
public:
    Inject(T* bean = nullptr) : InjectField(KeyOf<T>()), bean(bean) {}
    Inject& operator=(T* newBean)
    {
        bean = newBean;
        return *this;
    }

    T* operator->() const { return bean ? bean : (FailAsEmpty(), nullptr); }
    T& operator*() const { return *operator->(); }
    operator T*() const { return bean; }

    const TypeKey& Key() const override { return KeyOf<T>(); }
    bool TakesAll() const override { return false; }
    void Set(std::span<void* const> beans) override { bean = beans.empty() ? nullptr : static_cast<T*>(beans[0]); }

private:
    T* bean = nullptr;
};

// All beans of type T, in the order of their registration.
template <class T>
class InjectAll final : public InjectField
{
public:
    InjectAll(std::vector<T*> beans = {}) : InjectField(KeyOf<T>()), beans(std::move(beans)) {}

    auto begin() const { return beans.begin(); }
    auto end() const { return beans.end(); }
    int Size() const { return static_cast<int>(beans.size()); }
    T* operator[](int index) const { return beans[index]; }

    const TypeKey& Key() const override { return KeyOf<T>(); }
    bool TakesAll() const override { return true; }
    void Set(std::span<void* const> found) override
    {
        beans.clear();
        for (void* bean : found)
            beans.push_back(static_cast<T*>(bean));
    }

private:
    std::vector<T*> beans;
};
