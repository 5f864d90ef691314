#include "Engine/Objects/ComponentClass.h"
#include "Mission/Tutorial/BaseTutorialAgent.h"

// Only shows something. A control that names "AgentProcesed" ends its step, or a quest.
class SimpleHintTutorialAgent final : public BaseTutorialAgent
{
};
static const ComponentClass<SimpleHintTutorialAgent> componentClass{"SimpleHintTutorialAgent"};
