#include "Mission/NPC/DummyNPCPresenter.h"

#include "Engine/Data/RequiredFields.h"

static const ComponentClass<DummyNPCPresenter> componentClass{"DummyNPCPresenter"};

void DummyNPCPresenter::Describe(Fields& fields)
{
    NPCPresenter::Describe(fields);
    Required(fields)("sensorForward", sensorForward);
}
