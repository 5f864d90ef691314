/*
 * Finds or makes substitutes for beans and keeps them until they are cleared.
 */
#include "Bindero/Core/Mocks.h"

MultiMap<const TypeKey*, Mocks::Make>& Mocks::Makers()
{
    // Created on first use, so static MockClass objects can register in any order.
    static MultiMap<const TypeKey*, Make> makers;
    return makers;
}

void* Mocks::GetMock(const TypeKey& type)
{
    if (void* const* mock = mocks.TryGetValue(&type))
        return *mock;
    const Make* make = Makers().TryGetValue(&type);
    if (!make)
        return nullptr;
    made.push_back((*make)());
    mocks.Add(&type, made.back().get());
    return made.back().get();
}

void Mocks::ClearMocks()
{
    mocks.Clear();
    made.clear();
}
