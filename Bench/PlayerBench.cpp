#include "Bench/Benchmark.h"
#include "Bench/OpenMission.h"

#include "Common/Input/IInputManager.h"

namespace
{
void PlayOnFoot(benchmark::State& state)
{
    OpenMission mission;
    GlobalContext::Instance().GetBean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, 1.0f);
    for (auto _ : state)
        mission.world.RunFrame(0.02f);
}

const Benchmark player{"A frame and step with the player running: all of the mission but the city", PlayOnFoot, nullptr,
                       Goal::Microseconds(100)};
}
