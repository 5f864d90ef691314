#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <optional>
#include <vector>

class UniversalDialer final : public Component, public IUniversalDialer
{
public:
    void* Find(const TypeKey& receiver, int checkId, bool checkChildId) override;

    // For managers that come later than the mission. They are asked first.
    void Add(IDialableManager& manager);

    InjectAll<IDialableManager> managerList; // the first that owns an entity gets the call

private:
    struct Receiver
    {
        const ICheckID* manager;
        void* receiver; // the manager as the type that was asked for
    };
    using Receivers = std::vector<Receiver>;

    const Receivers& ReceiversOf(const TypeKey& type);

    std::vector<std::optional<Receivers>> receiversByType; // by the type's index, filled when it is first asked for
};
