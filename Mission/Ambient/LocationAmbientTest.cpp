#include "Mission/Ambient/LocationAmbient.h"

#include <gtest/gtest.h>

TEST(LocationAmbientTest, BoxesGoBeforeTheNearestPoint)
{
    const LocationAmbient::Sounds sounds{{{"Park", {0, 0, 0}, {10, 10, 10}}, {"Pond", {5, 0, 0}, {20, 10, 10}}},
                                         {{{12, 5, 5}, "Street"}, {{30, 5, 5}, "Beach"}, {{30, 5, 5}, "Ocean"}}};
    const std::pair<Vector3, const char*> cases[] = {
        {{7, 5, 5}, "Park"}, {{10, 5, 5}, "Pond"}, {{15, 10, 5}, "Street"}, {{29, 5, 5}, "Ocean"}};
    for (const auto& [position, sound] : cases)
        EXPECT_EQ(sounds.SoundAt(position), sound);
    EXPECT_EQ(LocationAmbient::Sounds{}.SoundAt({}), "");
}
