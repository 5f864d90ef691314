#include "Mission/NPC/DummyNPCPresenter.h"

static const ComponentClass<DummyNPCPresenter> componentClass{"DummyNPCPresenter"};

void DummyNPCPresenter::Describe(Fields& fields)
{
    NPCPresenter::Describe(fields);
    fields("sensorForward", sensorForward);
}
