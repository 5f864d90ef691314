/*
 * Reports the use of an injected field that is still empty.
 */
#include "Bindero/Core/Inject.h"

void InjectField::FailAsEmpty() const
{
    throw std::logic_error("An injected " + std::string(Key().Name()) +
                           " is used, but no context has started its component as a bean");
}
