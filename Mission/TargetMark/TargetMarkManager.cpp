#include "Mission/TargetMark/TargetMarkManager.h"

#include "Engine/Time/Time.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<TargetMarkManager> componentClass{"TargetMarkManager", Singleton};

namespace
{
constexpr double MarkTimeOut = 0.5; // seconds
}

void TargetMarkManager::SetDefaultTarget(SceneObject& target, const Vector3& newShift)
{
    defaultTarget = &target;
    shift = newShift;
}

void TargetMarkManager::UpdateSetDefaultTargetPoint(const Vector3& point)
{
    ClearDefaultTarget();
    ShowDefaultMark(point);
    mapManager->SetMapIcon(mapMarkId, MapIconType::QuestTarget, point, {});
}

void TargetMarkManager::ClearDefaultTarget()
{
    defaultTarget = nullptr;
    uiController->ClearMark();
}

void TargetMarkManager::ShowDefaultMark(const Vector3& point)
{
    const float distance = Distance(playerManager->GetPlayerPosition(), point);
    uiController->SetMarkPosition(point, static_cast<int>(std::nearbyint(distance)));
    lastTargetUpdateTime = Time::UnscaledNow();
}

TargetMarkManager::Container* TargetMarkManager::Find(int targetID)
{
    const auto found =
        std::ranges::find(markContainers, targetID, [](const Container& mark) { return mark->TargetID(); });
    return found == markContainers.end() ? nullptr : &*found;
}

TargetMarkManager::Container& TargetMarkManager::Create(const TargetMarkInfo& info, int targetID, const Vector3& offset)
{
    Container& mark = markContainers.emplace_back(
        std::make_unique<TargetMarkContainer>(targetID, idGenerator->GetUniqueID(), offset, info));
    uiController->AddTargetMark(*mark);
    return mark;
}

void TargetMarkManager::Remove(Container& container)
{
    uiController->RemoveTargetMark(*container);
    markContainers.erase(markContainers.begin() + (&container - markContainers.data()));
}

void TargetMarkManager::SetTarget(std::string_view targetType, int targetID, const Vector3& position,
                                  const Vector3& offset)
{
    Container* mark = Find(targetID);
    if (mark && (*mark)->MarkName() != targetType)
    {
        Remove(*mark);
        mark = nullptr;
    }
    if (!mark)
    {
        const auto* info = databaseManager->FindInfo<TargetMarkInfo>(targetType);
        if (!info)
            return;
        mark = &Create(*info, targetID, offset);
    }
    (*mark)->worldPosition = position;
    (*mark)->lastUpdateTime = Time::Now();
}

void TargetMarkManager::Frame()
{
    if (defaultTarget)
    {
        ShowDefaultMark(defaultTarget->Position() + shift);
        mapManager->SetMapIcon(mapMarkId, MapIconType::QuestTarget, defaultTarget->Position(),
                               defaultTarget->Rotation());
    }
    for (size_t i = markContainers.size(); i-- > 0;)
        if (Time::Now() - markContainers[i]->lastUpdateTime >= MarkTimeOut)
            Remove(markContainers[i]);
        else
            Update(*markContainers[i]);
    if (Time::UnscaledNow() - lastTargetUpdateTime > MarkTimeOut)
        uiController->ClearMark();
}

void TargetMarkManager::Update(TargetMarkContainer& container)
{
    const Vector3 point = container.worldPosition + container.Offset();
    container.distanceToPlayer = static_cast<int>(Distance(playerManager->GetPlayerPosition(), point));
    if (container.Info().mapIconType != MapIconType::None)
        mapManager->SetMapIcon(container.ID(), container.Info().mapIconType, container.worldPosition,
                               container.worldRotation);
}
