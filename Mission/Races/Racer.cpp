#include "Mission/Races/Racer.h"

static const ComponentClass<Racer> componentClass{"Racer"};

void Racer::Describe(Fields& fields)
{
    fields("vehicleName", vehicleName)("npcNames", npcNames)("driverName", driverName);
    fields("spawnPosition", spawnPosition)("speedLimit", speedLimit);
}
