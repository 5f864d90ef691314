/*
 * Keeps one list of receivers across missions and calls them for each fact. Entries of a mission
 * that is gone read as null; they are skipped while sending and erased when the next mission
 * registers.
 */
#include "Common/FactManager/GlobalFactManager.h"

#include <algorithm>

static const ComponentClass<GlobalFactManager> componentClass{"GlobalFactManager", Singleton};

void GlobalFactManager::AddReceivers(IFactManager* manager, std::span<IFactReceiver* const> newReceivers)
{
    const auto addOnce = [](auto& list, auto* entry)
    {
        if (entry && std::ranges::find(list, entry) == list.end())
            list.push_back(entry);
    };
    addOnce(factManagersList, manager);
    std::erase(receiversList, nullptr);
    for (IFactReceiver* receiver : newReceivers)
        addOnce(receiversList, receiver);
}

// A receiver may lead to a new mission, which changes the list.
template <class Fact>
void GlobalFactManager::Send(const Fact& data)
{
    // Receivers added meanwhile wait for the next fact. The size is read again at each step
    // because AddReceivers may shrink the list: if 3 become 2, the loop ends at 2.
    const size_t count = receiversList.size();
    for (size_t i = 0; i < std::min(count, receiversList.size()); ++i)
        if (IFactReceiver* receiver = receiversList[i].Get())
            receiver->ReceiveEvent(data);
}

int GlobalFactManager::GetManagersCount()
{
    std::erase(factManagersList, nullptr);
    return static_cast<int>(factManagersList.size());
}
