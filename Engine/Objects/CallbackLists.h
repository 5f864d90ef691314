#pragma once

#include "Engine/Objects/Component.h"

#include <vector>

// The components that want a call each frame, step or late frame, in the order in which they were switched on.
class CallbackLists
{
public:
    static void Add(Component& component);
    static void Remove(Component& component);

    static void RunStarts();
    static void RunFrame();
    static void RunPhysicsStep();
    static void RunLateFrame();

private:
    struct List
    {
        std::vector<Component*> components; // none where one was removed
        int removed = 0;
    };

    template <class Call>
    static void Run(List& list, int Component::*index, const char* name, Call call);
    static void Insert(List& list, Component& component, int Component::*index);
    static void Erase(List& list, Component& component, int Component::*index);

    static List frame;
    static List step;
    static List late;
    static inline std::vector<Ref<Component>> starts;
};
