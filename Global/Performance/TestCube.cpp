#include "Global/Performance/TestCube.h"

#include "Engine/Time/Time.h"

static const ComponentClass<TestCube> componentClass{"TestCube"};

void TestCube::Frame()
{
    if (!startPosition)
        startPosition = Object().Position();
    constexpr int timesForTheLoad = 5;
    const auto angle = static_cast<float>(Time::UnscaledNow());
    for (int i = 0; i < timesForTheLoad; ++i)
        Object().SetPosition(*startPosition + Vector3{std::cos(angle), std::sin(angle), 0.0f});
}
