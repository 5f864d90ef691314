// Lets the minutes pass that the demo "Rewards" doesn't take.

#include "Demos/Bean.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Mission/RateUsMechanic/IRateUsManager.h"

#include <utility>

namespace
{
class LongPlay final : public Component
{
public:
    void Created() override
    {
        ContentFiles::Define("Config/RemoteConfig", "{}"); // no long pauses between advertisements
    }

    void Frame() override
    {
        if (Time::UnscaledNow() > wheelAt && std::exchange(wheelAt, 1e9f) < 1e9f)
            Bean<IGameWheelOfFortuneTimeManager>().AddExtraTime(1000.0f);
        if (Time::UnscaledNow() > questionAt && std::exchange(questionAt, 1e9f) < 1e9f)
            Bean<IRateUsManager>().GetRun().lastTime -= 1000.0;
    }
    void Describe(Fields& fields) override { fields("wheelAt", wheelAt)("questionAt", questionAt); }

private:
    // Seconds since the start
    float wheelAt = 1e9f;
    float questionAt = 1e9f;
};
const ComponentClass<LongPlay> componentClass{"LongPlay"};
}
