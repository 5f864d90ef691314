#pragma once

#include <cstddef>
#include <cstdint>
#include <type_traits>
#include <vector>

// Something that a Ref can point to: objects, components, and what inherits it virtually: the interfaces to which
// somebody keeps a Ref. Main thread only.
class Tracked
{
public:
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;
    virtual ~Tracked();

protected:
    Tracked();

private:
    template <class T>
    friend class Ref;
    friend class TreeCopy;

    struct Slot
    {
        Tracked* target = nullptr;
        uint32_t generation = 1;
    };
    static inline std::vector<Slot> slots;

    uint32_t slot;
    mutable Tracked* copy = nullptr; // while a copy of the tree is made: its twin
};

// A reference that reads as null once its target is destroyed.
template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target(target)
    {
        static_assert(std::is_convertible_v<T*, const Tracked*>,
                      "Let the type inherit Tracked, virtually if it is an interface");
        if (!target)
            return;
        const Tracked& tracked = *target;
        slot = tracked.slot;
        generation = Tracked::slots[slot].generation;
    }
    template <class U>
    requires std::is_convertible_v<U*, T*> &&(!std::is_same_v<U, T>)Ref(const Ref<U>& other)
        : target(other.Get()), slot(other.slot), generation(other.generation)
    {
    }

    T* Get() const { return target && Tracked::slots[slot].generation == generation ? target : nullptr; }

    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return a.Get() == nullptr; }

    // The target's twin while its tree is being copied, else the target itself.
    T* Twin() const
    {
        if (!Get())
            return nullptr;
        const Tracked* original = Tracked::slots[slot].target;
        if (!original->copy)
            return target;
        // Both are of one class, so its parts lie at the same distances.
        const std::ptrdiff_t distance = reinterpret_cast<char*>(target) - reinterpret_cast<const char*>(original);
        return reinterpret_cast<T*>(reinterpret_cast<char*>(original->copy) + distance);
    }

private:
    template <class U>
    friend class Ref;

    T* target = nullptr;
    uint32_t slot = 0;
    uint32_t generation = 0;
};
