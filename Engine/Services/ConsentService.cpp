#include "Engine/Services/ConsentService.h"

#include "Engine/Data/Fields.h"
#include "Engine/Services/SimulatedConsentService.h"

ConsentService& ConsentService::Get()
{
    if (current)
        return *current;
    static SimulatedConsentService simulated(
        []
        {
            SimulatedConsentService::Settings settings;
            DataReader reader("Config/ConsentService");
            FieldTypeOf<SimulatedConsentService::Settings>().Read(reader.Parse(), &settings, reader);
            reader.Finish();
            return settings;
        }());
    return simulated;
}
