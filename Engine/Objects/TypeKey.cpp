/*
 * Numbers each key by how many were made before it; the function-local list exists before the
 * first key needs it.
 */
#include "Engine/Objects/TypeKey.h"

namespace
{
std::vector<const TypeKey*>& Keys()
{
    static std::vector<const TypeKey*> keys;
    return keys;
}
}

TypeKey::TypeKey(std::string_view name, Cast cast) : name(name), cast(cast), index(static_cast<int>(Keys().size()))
{
    Keys().push_back(this);
}

const std::vector<const TypeKey*>& TypeKey::All()
{
    return Keys();
}
