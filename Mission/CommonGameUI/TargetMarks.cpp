#include "Mission/CommonGameUI/TargetMarks.h"

#include "Common/Pool/IPoolManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/TargetMark/TargetMarkContainer.h"

#include <algorithm>

TargetMarks::TargetMarks() = default;

void TargetMarks::Add(TargetMarkContainer& container)
{
    TargetMarkObject& object = poolManager->GetFromPool(*container.Info().targetMarkObjectPrefab);
    marks.push_back({&container, &object});
    view->SetTargetMark(object);
}

void TargetMarks::Remove(TargetMarkContainer& container)
{
    const auto mark = std::ranges::find(marks, &container, &Mark::container);
    if (mark == marks.end())
        return;
    poolManager->ReturnToPool(mark->object);
    marks.erase(mark);
}

void TargetMarks::Show()
{
    const int shown = std::clamp(maximum, 0, static_cast<int>(marks.size()));
    if (shown < static_cast<int>(marks.size()))
        std::ranges::sort(marks, {}, [](const Mark& mark) { return mark.container->distanceToPlayer; });
    for (int i = 0; i < static_cast<int>(marks.size()); ++i)
    {
        const auto& [container, object] = marks[i];
        object->Object().SetActive(i < shown);
        if (i >= shown)
            continue;
        object->target = container->worldPosition + container->Offset();
        object->SetDistanceText(container->distanceToPlayer);
    }
}
