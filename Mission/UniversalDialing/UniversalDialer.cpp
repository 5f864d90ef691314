/*
 * Finds the manager that owns an entity by asking those of the wanted type in list order. The
 * candidates for a type are collected at its first request and kept until Add is called, so a
 * direct change to managerList must come before the first Find.
 */
#include "Mission/UniversalDialing/UniversalDialer.h"

static const ComponentClass<UniversalDialer> componentClass{"UniversalDialer", Singleton};

void* UniversalDialer::Find(const TypeKey& receiver, int checkId, bool checkChildId)
{
    for (const Receiver& candidate : ReceiversOf(receiver))
        if (candidate.manager->IsContainsParentId(checkId) ||
            (checkChildId && candidate.manager->IsContainsChildId(checkId)))
            return candidate.receiver;
    return nullptr;
}

void UniversalDialer::Add(IDialableManager& manager)
{
    std::vector<IDialableManager*> managers{&manager};
    managers.insert(managers.end(), managerList.begin(), managerList.end());
    managerList = managers;
    // The kept lists lack the new manager. An empty table also makes ReceiversOf size it anew.
    receiversByType.clear();
}

const UniversalDialer::Receivers& UniversalDialer::ReceiversOf(const TypeKey& type)
{
    if (receiversByType.empty())
        receiversByType.resize(TypeKey::All().size());
    std::optional<Receivers>& receivers = receiversByType[type.Index()];
    // A list that is present but empty is an answer too: no manager has this type, and the search
    // isn't repeated.
    if (!receivers)
    {
        receivers.emplace();
        // The cast goes to the exact type of the key, since Dial turns the void pointer back with
        // a static_cast that adjusts nothing.
        for (IDialableManager* manager : managerList)
            if (auto* component = dynamic_cast<Component*>(manager))
                if (void* receiver = component->Class().Cast(*component, type))
                    receivers->push_back({manager, receiver});
    }
    return *receivers;
}
