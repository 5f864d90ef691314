#pragma once

#include "Engine/Objects/TypeKey.h"
#include "Mission/UniversalDialing/IDialableManager.h"

#include <concepts>

// Takes every call and does nothing: the answer for an entity that nobody owns.
IDialableManager& DialerNullReceiver();

// Finds who takes a call that is meant for an entity: `dialer->Dial<IKickableManager>(id).Kick(id, ...)`.
class IUniversalDialer : public virtual IBean
{
public:
    // The first manager that is a T and owns the ID, also as that of a child when asked. When there is none, a receiver
    // that ignores the call. Use the result at once.
    template <std::derived_from<IDialableManager> T>
    T& Dial(int checkId, bool checkChildId = false)
    {
        if (void* manager = Find(KeyOf<T>(), checkId, checkChildId))
            return *static_cast<T*>(manager);
        return Nobody<T>();
    }

    // The receiver that ignores the call.
    template <std::derived_from<IDialableManager> T>
    static T& Nobody()
    {
        static T& nobody = dynamic_cast<T&>(DialerNullReceiver());
        return nobody;
    }

    // The manager as the type of the key, or none.
    virtual void* Find(const TypeKey& receiver, int checkId, bool checkChildId) = 0;
};
