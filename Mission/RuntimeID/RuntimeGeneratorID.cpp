#include "Mission/RuntimeID/RuntimeGeneratorID.h"

#include <climits>

static const ComponentClass<RuntimeGeneratorID> componentClass{"RuntimeGeneratorID", Singleton};

int RuntimeGeneratorID::GetUniqueID()
{
    constexpr int last = INT_MAX - 1;
    int full = last;
    id.compare_exchange_strong(full, -1);

    const int next = ++id;
    if (next >= last)
        throw std::runtime_error("ATTENTION! Read max id value!");
    return next;
}
