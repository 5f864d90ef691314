#pragma once

#include "Engine/Objects/Component.h"
#include "Engine/Objects/Delegate.h"

// Calls that wait for their time.
namespace DelayedCalls
{
void Add(const Delegate<>& call, float seconds, bool unscaled);

// Makes the calls that are due. Once a frame.
void Run();

void Clear();
}

template <class T>
void Component::CallLater(float seconds, T* receiver, void (T::*operation)(), bool unscaled)
{
    DelayedCalls::Add(Delegate<>(receiver, operation), seconds, unscaled);
}
