#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Mission/NPC/NPCTarget.h"
#include "Mission/UniversalDialing/IDialableManager.h"

#include <map>
#include <memory>
#include <string_view>
#include <vector>

class IBaseNPCPresenter;
class NPCStatus;

// The people in the streets. As soon as anything happens to one, the NPC manager takes over.
class IPedestrianManager : public virtual IDialableManager
{
public:
    virtual LayerMask GroundLayerMask() const = 0;
    virtual LayerMask ObstacleLayerMask() const = 0;

    // Stays where it is. Returns the ID.
    virtual int SpawnGuardNPCOnPoint(std::string_view npcName, const Vector3& position, const Quaternion& rotation) = 0;

    // None, and no model, when it is not held.
    virtual std::shared_ptr<NPCStatus> RemovePedestrianControl(int id, SceneObject*& npcModel) = 0;

    // It may come running, at some metres a second.
    virtual void AddPedestrianControl(std::shared_ptr<NPCStatus> status, SceneObject& npcModel, float speed = 0.0f) = 0;

    // Of the living. Replaces what is in the map.
    virtual void GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const = 0;

    // Adds to the list.
    virtual void FillNPCTargetsList(std::vector<NPCTarget>& targets) const = 0;

    // Where others aim at it; none when it is not held.
    virtual SceneObject* GetTargetTransform(int id) const = 0;

    virtual void JumpAside(int id) = 0;

    // Somebody whom quests count on. Nothing harms him, and nobody fights him.
    virtual bool IsQuestActor(int id) const = 0;
};
