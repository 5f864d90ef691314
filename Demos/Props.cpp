// The demo "Props".

#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"

#include <algorithm>
#include <utility>

namespace
{
// Tells how many things lie about in the streets.
class PropsTour final : public Component
{
public:
    void Frame() override
    {
        if (Time::UnscaledNow() < nextCount)
            return;
        nextCount = Time::UnscaledNow() + 0.5;
        const auto props = Scenes::FindComponents<PseudoDynamicObject>();
        const auto lying = std::ranges::count_if(props, &PseudoDynamicObject::IsAlreadyDynamic);
        if (std::exchange(lastCount, lying) != lying)
            Log::Info("{:.1f}: {} things lie about", Time::UnscaledNow(), lying);
    }

private:
    double nextCount = 0.0;
    std::ptrdiff_t lastCount = 0;
};
const ComponentClass<PropsTour> componentClass{"PropsTour"};
}
