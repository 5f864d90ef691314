#include "Mission/Vehicle/Car/SimpleCarPresenter.h"

static const ComponentClass<SimpleCarPresenter> componentClass{"SimpleCarPresenter"};

void SimpleCarPresenter::Describe(Fields& fields)
{
    CarPresenter::Describe(fields);
    fields("fullStopForwardSensor", fullStopForwardSensor)("fullStopLeftSensor", fullStopLeftSensor);
    fields("fullStopRightSensor", fullStopRightSensor)("decelerationForwardSensor", decelerationForwardSensor);
}
