#pragma once

#include "Mission/StreetSignals/StreetSignalLine.h"

// A crossing with traffic lights. At most one of its lines is free for cars at a time.
class StreetIntersection final : public Component
{
public:
    // Single: its first line is free, then none. Multi: all lines take turns.
    NAMED_MEMBER_ENUM(IntersectionType, Single = 0, Multi = 1)

    // Goes on to the next phase.
    void ChangeLine();
    void UpdateStateLines();

    void Describe(Fields& fields) override;

private:
    IntersectionType intersection = IntersectionType::Multi;
    std::vector<Ref<StreetSignalLine>> lines;
    int currentActiveLineIndex = 0; // the line that is free for cars; none when there is no such line
};
