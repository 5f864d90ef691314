#pragma once

#include "Engine/Objects/GlidingPoint.h"
#include "Mission/QuestManager/QuestReferencesContainer.h"

struct Quaternion;

// Leads the player to a place: a sign there, a line along the roads, and a mark on the screen.
class WayToPlace
{
public:
    // prefab: the sign; none for the usual one.
    void Show(QuestReferencesContainer& references, const SceneObject* prefab, const Vector3& place,
              const Quaternion& rotation);

    // In each frame.
    void Update() const;

    // May be called at any time.
    void Hide();

private:
    QuestReferencesContainer* questReferences = nullptr; // none while nothing is shown
    Ref<SceneObject> reachPointGO;
};

// An arrow that floats over a vehicle.
class VehicleArrow
{
public:
    // prefab: one of the two in the references.
    void Show(QuestReferencesContainer& references, const Ref<SceneObject>& prefab, const Vector3& position);

    // Once a frame.
    void MoveTo(const Vector3& position);

    // May be called at any time.
    void Hide();

private:
    QuestReferencesContainer* questReferences = nullptr; // none while nothing is shown
    Ref<SceneObject> arrow;
    GlidingPoint place;
};
