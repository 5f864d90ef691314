#include "Mission/QuestManager/Tasks/TaskMarks.h"

#include "Common/Pool/IPoolManager.h"
#include "Mission/GPS/IGpsManager.h"
#include "Mission/TargetMark/ITargetMarkManager.h"

#include <utility>

void WayToPlace::Show(QuestReferencesContainer& references, const SceneObject* prefab, const Vector3& place,
                      const Quaternion& rotation)
{
    Hide();
    questReferences = &references;
    references.Get<IGpsManager>().SetNewDestination(place, GpsLineType::QuestMark);
    if (!prefab)
        prefab = references.reachPointPrefab.Get();
    if (prefab)
        reachPointGO = &references.Get<IPoolManager>().GetFromPool(*prefab, place, rotation);
}

void WayToPlace::Update() const
{
    if (reachPointGO)
        questReferences->Get<ITargetMarkManager>().UpdateSetDefaultTargetPoint(reachPointGO->Position() + Vector3::Up);
}

void WayToPlace::Hide()
{
    QuestReferencesContainer* references = std::exchange(questReferences, nullptr);
    if (!references)
        return;
    references->Get<IPoolManager>().ReturnToPool(reachPointGO.Get());
    references->Get<IGpsManager>().DeleteDestination(GpsLineType::QuestMark);
    reachPointGO = nullptr;
}

void VehicleArrow::Show(QuestReferencesContainer& references, const Ref<SceneObject>& prefab, const Vector3& position)
{
    Hide();
    questReferences = &references;
    if (prefab)
        arrow = &references.Get<IPoolManager>().GetFromPool(*prefab, position, {});
}

void VehicleArrow::MoveTo(const Vector3& position) const
{
    if (arrow)
        arrow->SetPose(position, {});
}

void VehicleArrow::Hide()
{
    if (QuestReferencesContainer* references = std::exchange(questReferences, nullptr))
        references->Get<IPoolManager>().ReturnToPool(arrow.Get());
    arrow = nullptr;
}
