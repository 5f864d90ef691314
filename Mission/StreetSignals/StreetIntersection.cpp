#include "Mission/StreetSignals/StreetIntersection.h"

#include "Engine/Data/Fields.h"

static const ComponentClass<StreetIntersection> componentClass{"StreetIntersection"};

void StreetIntersection::Describe(Fields& fields)
{
    fields("intersection", intersection)("lines", lines)("currentActiveLineIndex", currentActiveLineIndex);
}

void StreetIntersection::ChangeLine()
{
    if (lines.empty())
        return;
    if (intersection == IntersectionType::Multi)
        currentActiveLineIndex = (currentActiveLineIndex + 1) % static_cast<int>(lines.size());
    else
        currentActiveLineIndex = currentActiveLineIndex == 0 ? -1 : 0;
    UpdateStateLines();
}

void StreetIntersection::UpdateStateLines()
{
    for (int i = 0; i < static_cast<int>(lines.size()); ++i)
        if (lines[i])
            lines[i]->SetState(i == currentActiveLineIndex);
}
