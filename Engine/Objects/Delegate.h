#pragma once

#include "Engine/Objects/Ref.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <vector>

// A receiver and one of its operations. Two delegates are equal when both are the same. A receiver that is an object
// or component is known to be gone when it is.
template <class... Args>
class Delegate
{
public:
    Delegate() = default;

    template <class Receiver, class Class>
    Delegate(Receiver* receiver, void (Class::*operation)(Args...)) : receiver(static_cast<Class*>(receiver))
    {
        using Operation = void (Class::*)(Args...);
        static_assert(sizeof(Operation) <= sizeof(bytes));
        std::memcpy(bytes.data(), &operation, sizeof(Operation));
        call = [](const Delegate& self, Args... args)
        {
            Operation operation;
            std::memcpy(&operation, self.bytes.data(), sizeof(Operation));
            (static_cast<Class*>(self.receiver)->*operation)(std::forward<Args>(args)...);
        };
        if constexpr (std::is_base_of_v<Tracked, Receiver>)
        {
            owner = receiver;
            isOwned = true;
        }
    }

    // A function without a receiver.
    Delegate(void (*function)(Args...))
    {
        static_assert(sizeof(function) <= sizeof(bytes));
        std::memcpy(bytes.data(), &function, sizeof(function));
        call = [](const Delegate& self, Args... args)
        {
            void (*function)(Args...);
            std::memcpy(&function, self.bytes.data(), sizeof(function));
            function(std::forward<Args>(args)...);
        };
    }

    bool IsAlive() const { return call && (!isOwned || owner.Get()); }
    explicit operator bool() const { return IsAlive(); }

    // Does nothing when the receiver is gone.
    void operator()(Args... args) const
    {
        if (IsAlive())
            call(*this, std::forward<Args>(args)...);
    }

    // The owner tells a new receiver from one that was destroyed at the same address.
    friend bool operator==(const Delegate& a, const Delegate& b)
    {
        return a.receiver == b.receiver && a.call == b.call && a.bytes == b.bytes && a.owner == b.owner;
    }

private:
    void* receiver = nullptr;
    void (*call)(const Delegate&, Args...) = nullptr;
    std::array<char, 16> bytes{};
    Ref<Tracked> owner;
    bool isOwned = false;
};

// Listeners called in the order in which they were added. They may be added and removed during a call.
template <class... Args>
class Signal
{
public:
    void Add(const Delegate<Args...>& listener)
    {
        if (listeners.size() == listeners.capacity())
            DropDead();
        listeners.push_back(listener);
    }

    // One subscription, the latest.
    void Remove(const Delegate<Args...>& listener)
    {
        const auto latest = std::find(listeners.rbegin(), listeners.rend(), listener);
        if (latest != listeners.rend())
            *latest = {};
        DropDead();
    }

    void RemoveAll()
    {
        for (auto& listener : listeners)
            listener = {};
        DropDead();
    }

    void Raise(Args... args)
    {
        const Call call(*this);
        const size_t count = listeners.size();
        for (size_t i = 0; i < count; ++i)
        {
            const Delegate<Args...> listener = listeners[i];
            listener(args...);
        }
    }

private:
    struct Call
    {
        explicit Call(Signal& signal) : signal(signal) { ++signal.depth; }
        ~Call()
        {
            --signal.depth;
            signal.DropDead();
        }
        Signal& signal;
    };

    // Not during a call, which finds the others at their places.
    void DropDead()
    {
        if (depth == 0)
            std::erase_if(listeners, [](const auto& listener) { return !listener.IsAlive(); });
    }

    std::vector<Delegate<Args...>> listeners;
    int depth = 0;
};
