/*
 * Keeps the shared list of obstacles: a pointer goes in when one is switched on, out when off.
 */
#include "Engine/Navigation/NavObstacle.h"

#include "Engine/Objects/ComponentClass.h"

static const ComponentClass<NavObstacle> componentClass{"NavObstacle"};

void NavObstacle::Describe(Fields& fields)
{
    fields("radius", radius);
}

void NavObstacle::SwitchedOn()
{
    standing.push_back(this);
}

void NavObstacle::SwitchedOff()
{
    std::erase(standing, this);
}
