#include "Engine/Services/ConsentService.h"

#include "Engine/Data/Fields.h"
#include "Engine/Services/SimulatedConsentService.h"

ConsentService& ConsentService::Get()
{
    if (current)
        return *current;
    static SimulatedConsentService simulated(ReadRecord<SimulatedConsentService::Settings>("Config/ConsentService"));
    return simulated;
}
