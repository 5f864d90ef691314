#include "Mission/Races/Racer.h"

#include "Common/Database/ContentNames.h"

static const ComponentClass<Racer> componentClass{"Racer"};

void Racer::Describe(Fields& fields)
{
    fields("vehicleName", vehicleName, ContentNames::Vehicle)("npcNames", npcNames, ContentNames::Person);
    fields("driverName", driverName, ContentNames::Text);
    fields("spawnPosition", spawnPosition)("speedLimit", speedLimit);
}
