// How characters of NPCManager hang from balloons.
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Aerostat/AerostatController.h"
#include "Mission/NPC/NPCManager.h"

#include <algorithm>

namespace
{
constexpr float AerostatAccelerationMultiplier = 15.0f;
constexpr float AerostatFollowAccelerationMultiplier = 1.0f;
}

// Hangs the character by the body nearest to worldAttachPoint. An unknown id, a character already
// in the Aerostat state or a false KeepDown ends the call before any of this.
void NPCManager::AttachAerostat(int targetID, const Vector3& worldAttachPoint)
{
    NPCContainer* container = Find(targetID);
    if (!container || container->currentState == NPCState::Aerostat || !KeepDown(*container))
        return;
    std::vector<Rigidbody*> followers = container->presenter->GetModelHelper()->Rigidbodies();
    const auto nearest = std::ranges::min_element(followers, {},
                                                  [&worldAttachPoint](const Rigidbody* body)
                                                  { return Distance(body->Object().Position(), worldAttachPoint); });
    // A reference to the body itself, not to its slot in the vector, so it outlives the erase
    // below.
    Rigidbody& attached = **nearest;
    followers.erase(nearest);
    const Collider* collider = attached.Object().Get<Collider>();
    const Vector3 point = collider ? collider->ClosestPoint(worldAttachPoint) : attached.Object().Position();

    // The state changes before aerostatController is used: the next line dereferences it
    // unchecked, so it must exist by then.
    ChangeNPCState(*container, NPCState::Aerostat);
    AerostatController& balloon = *container->aerostatController;
    balloon.Attach(attached, attached.Object().ToLocalPoint(point));
    // Measured from the attach point: a point at height 1.5 and a balloon height of 3 give 4.5.
    balloon.SetHeight(point.y + GetBallonHeight());
    balloon.SetAdditionalFollowObjects(followers);
}

void NPCManager::FillAerostat(NPCContainer& container)
{
    container.aerostatController =
        std::make_unique<AerostatController>(AerostatAccelerationMultiplier, AerostatFollowAccelerationMultiplier);
    container.aerostatController->Init(aerostatManager->RegisterAerostat(container.ID(), *this));
}

void NPCManager::RemoveAerostat(NPCContainer& container)
{
    // The balloon is reached through the controller, so it is handed back before the reset.
    if (Ballon* balloon = container.aerostatController->GetBallon())
        aerostatManager->RemoveBallon(*balloon);
    container.aerostatController.reset();
}

void NPCManager::BlowBallon(int attachedObjectId)
{
    NPCContainer* container = Find(attachedObjectId);
    // ShatterFrozen runs last, and so just for a character that does hang; if it returns true, the
    // change to Ragdoll is skipped.
    if (container && container->currentState == NPCState::Aerostat && !ShatterFrozen(*container))
        ChangeNPCState(*container, NPCState::Ragdoll);
}

// Null both for an unknown id and for a character without a controller.
AerostatController* NPCManager::BalloonOf(int id) const
{
    const NPCContainer* container = Find(id);
    return container ? container->aerostatController.get() : nullptr;
}
