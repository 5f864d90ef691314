#include "Engine/Objects/ComponentClass.h"
#include "Mission/QuestManager/MiniGames/ATMHacking/ATMObject.h"
#include "Mission/QuestManager/MiniGames/TrainerTreadmill/TreadmillObject.h"

static const ComponentClass<TreadmillObject> treadmillObjectClass{"TreadmillObject"};
static const ComponentClass<TreadmillContainer> treadmillContainerClass{"TreadmillContainer"};
static const ComponentClass<ATMObject> cashMachineClass{"ATMObject"};
static const ComponentClass<ATMContainer> cashMachinesClass{"ATMContainer"};
