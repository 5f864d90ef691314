#include "Engine/Objects/ComponentClass.h"
#include "Mission/QuestManager/MiniGames/ATMHacking/ATMObject.h"
#include "Mission/QuestManager/MiniGames/TrainerTreadmill/TreadmillObject.h"

static const ComponentClass<TreadmillObject> treadmillClass{"TreadmillObject"};
static const ComponentClass<TreadmillContainer> treadmillsClass{"TreadmillContainer"};
static const ComponentClass<ATMObject> cashMachineClass{"ATMObject"};
static const ComponentClass<ATMContainer> cashMachinesClass{"ATMContainer"};
