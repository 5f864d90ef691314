// The demo "Props".

#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"

#include <algorithm>
#include <utility>

namespace
{
// Tells how many things lie about in the streets, with each number in between, and when a chest is looted.
class PropsTour final : public Component
{
public:
    void Frame() override
    {
        if (Time::UnscaledNow() < nextCount || !SceneContext::Exists())
            return;
        nextCount = Time::UnscaledNow() + 0.5;
        const auto props = Scenes::FindComponents<PseudoDynamicObject>();
        const auto lying = std::ranges::count_if(props, &PseudoDynamicObject::IsAlreadyDynamic);
        while (told != lying)
        {
            told += told < lying ? 1 : -1;
            Log::Info("{:.1f}: {} things lie about", Time::UnscaledNow(), told);
        }
        const float looted = Bean<IGameStatisticsManager>().GetRate(GameStatisticsType::LootChest);
        if (std::exchange(lootedChests, looted) < looted)
            Log::Info("{:.1f}: a chest is looted", Time::UnscaledNow());
    }

private:
    double nextCount = 0.0;
    std::ptrdiff_t told = 0;
    float lootedChests = 0.0f;
};
const ComponentClass<PropsTour> componentClass{"PropsTour"};
}
