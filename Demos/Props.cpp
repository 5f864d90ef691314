// The demo "Props".

#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"

#include <algorithm>

namespace
{
// Tells how many things lie about in the streets, with each number in between.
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
        while (told != lying)
        {
            told += told < lying ? 1 : -1;
            Log::Info("{:.1f}: {} things lie about", Time::UnscaledNow(), told);
        }
    }

private:
    double nextCount = 0.0;
    std::ptrdiff_t told = 0;
};
const ComponentClass<PropsTour> componentClass{"PropsTour"};
}
