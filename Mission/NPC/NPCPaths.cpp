#include "Mission/NPC/NPCPaths.h"

#include <algorithm>

void NPCPaths::Ask(int id, const Vector3& from, const Vector3& to)
{
    auto entry = std::ranges::find(requests, id, &Entry::id);
    if (entry == requests.end())
        entry = std::ranges::find(requests, -1, &Entry::id);
    if (entry == requests.end())
        entry = requests.insert(entry, std::make_unique<Entry>());
    (*entry)->id = id;
    (*entry)->path.Start(from, to, NavAreaBit(NavArea::Walk));
}

void NPCPaths::Forget(int id)
{
    for (const auto& entry : requests)
        if (entry->id == id)
        {
            entry->path.Cancel();
            entry->id = -1;
        }
}
