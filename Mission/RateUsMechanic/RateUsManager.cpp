#include "Engine/Objects/ComponentClass.h"
#include "Mission/RateUsMechanic/IRateUsManager.h"

class RateUsManager final : public Component, public IRateUsManager
{
public:
    Run& GetRun() override { return run; }

private:
    Run run;
};
static const ComponentClass<RateUsManager> componentClass{"RateUsManager", Singleton};
