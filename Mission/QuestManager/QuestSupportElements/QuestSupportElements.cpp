#include "Engine/Objects/ComponentClass.h"
#include "Mission/QuestManager/QuestSupportElements/QuestActorSpawn.h"
#include "Mission/QuestManager/QuestSupportElements/QuestStartPointMark.h"

static const ComponentClass<QuestStartPointMark> startPointClass{"QuestStartPointMark"};
static const ComponentClass<QuestActorSpawn> actorSpawnClass{"QuestActorSpawn"};
