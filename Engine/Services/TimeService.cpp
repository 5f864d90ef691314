#include "Engine/Services/TimeService.h"

#include "Engine/Data/Fields.h"

void TimeService::Describe(Fields& fields)
{
    fields("form", form)("address", address);
}
