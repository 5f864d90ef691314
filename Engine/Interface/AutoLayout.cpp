#include "Engine/Interface/AutoLayout.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/ErrorBoundary.h"

#include <utility>

namespace
{
std::vector<Ref<AutoLayout>> waitingLayouts;
}

void AutoLayout::Wait()
{
    if (isWaiting || isArranging || !IsActiveAndEnabled())
        return;
    isWaiting = true;
    waitingLayouts.push_back(this);
}

void AutoLayout::Layout()
{
    isArranging = true;
    Guarded(*this, "the layout", [&] { Arrange(); });
    isArranging = false;
}

void AutoLayout::LayoutAll()
{
    // One may change what another stands on, so they take turns until all are content.
    constexpr int mostRounds = 20;
    static std::vector<Ref<AutoLayout>> current;
    for (int round = 0; !waitingLayouts.empty(); ++round)
    {
        std::swap(waitingLayouts, current);
        for (size_t i = current.size(); i-- > 0;) // what lies deeper was switched on later
            if (AutoLayout* layout = current[i].Get())
            {
                layout->isWaiting = false;
                if (round < mostRounds)
                    layout->Layout();
                else
                    Log::Warning("The layout of {} never comes to rest", layout->ToText());
            }
        current.clear();
    }
}
