#include "Global/Preference/SerializationKeyBuilder.h"

#include "Engine/Objects/ComponentClass.h"

static const ComponentClass<SerializationKeyBuilder> componentClass{"SerializationKeyBuilder"};

void SerializationKeyBuilder::Describe(Fields& fields)
{
    fields("prefix", prefix)("postfix", postfix);
}
