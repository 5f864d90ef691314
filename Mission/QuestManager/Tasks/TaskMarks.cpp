#include "Mission/QuestManager/Tasks/TaskMarks.h"

#include "Common/Pool/IPoolManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/GPS/IGpsManager.h"
#include "Mission/TargetMark/ITargetMarkManager.h"

#include <algorithm>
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
    MoveTo(position);
}

void VehicleArrow::MoveTo(const Vector3& position)
{
    if (!arrow)
        return;
    arrow->SetPose(place.Follow(position), {});

    // Small before the eye, so that it doesn't hide the street.
    SceneObject& sign = *arrow->Children().front();
    const Vector3 eye = questReferences->Get<ICameraManager>().GetGameCameraPosition();
    sign.SetLocalScale(Vector3::One * std::clamp((Distance(eye, sign.Position()) - 2.0f) / 8.0f, 0.01f, 1.0f));
}

void VehicleArrow::Hide()
{
    if (QuestReferencesContainer* references = std::exchange(questReferences, nullptr))
        references->Get<IPoolManager>().ReturnToPool(arrow.Get());
    arrow = nullptr;
}
