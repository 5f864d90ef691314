#pragma once

#include "Common/Map/MapIconType.h"
#include "Engine/Navigation/PathRequest.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/Aerostat/AerostatController.h"
#include "Mission/NPC/NPCBehaviour/NPCBehaviourController.h"
#include "Mission/NPC/NPCController.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCPresenter.h"
#include "Mission/NPC/NPCRagdollController.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/PutInCarController/NPCPutInCarController.h"

#include <limits>
#include <memory>
#include <optional>

// All that belongs to one character while the NPC manager has it.
struct NPCContainer
{
    NPCContainer(BinderoContext& context, std::shared_ptr<NPCStatus> npcStatus, std::vector<NPCWeaponConfig> weapons,
                 ISoundManager& soundManager)
        : status(std::move(npcStatus)), controller(context, std::move(weapons), soundManager),
          behaviourController(context, controller, status->npcID), usualBehaviour(status->npcInfo->preferedBehaviour),
          iconType(status->npcInfo->preferedIconType)
    {
        battlefieldMembers.reserve(5);
    }

    int ID() const { return status->npcID; }
    const NPCInfo& Info() const { return *status->npcInfo; }

    // Those who lie there have no claim to act.
    int GetActivatePriority() const { return currentState == NPCState::Ragdoll ? 0 : Info().startPriority; }

    // Not who runs away or stands there for a quest. A fighter who is frozen or dances stays one.
    bool IsFighting() const
    {
        NPCBehaviourType type = behaviourController.CurrentBehaviourType();
        if (type == NPCBehaviourType::Frozen || type == NPCBehaviourType::Dance)
            type = Info().preferedBehaviour;
        return type != NPCBehaviourType::Running && type != NPCBehaviourType::QwestNPC1 &&
               type != NPCBehaviourType::QuestActor1;
    }

    SceneObject* GetRequiredRagdoll() const
    {
        return Info().GetSpecialRagdoll(status->lastHit.damageType, status->isDead);
    }

    std::shared_ptr<NPCStatus> status;
    NPCController controller;
    NPCBehaviourController behaviourController;
    NPCBehaviourType usualBehaviour; // while no effect makes it behave in another way
    PathRequest way;                 // that the controller has asked for
    bool isWayDue = false;           // and not got yet
    NPCState currentState = NPCState::None;
    NPCPresenter* presenter = nullptr;                         // none only before the first state
    std::unique_ptr<NPCRagdollController> ragdollController;   // of those who lie
    std::unique_ptr<NPCPutInCarController> putInCarController; // of those who get into a car
    std::unique_ptr<AerostatController> aerostatController;    // of those who hang from a balloon
    int place = std::numeric_limits<int>::max();               // among those who want to act, at the end for newcomers
    bool removableInactiveSector = true;
    MapIconType iconType;
    std::optional<ParentedVFXParameters> unconsciousEffectParameters;
    std::vector<int> battlefieldMembers; // whom it met in fights
    bool isRemoved = false;              // gone, though somebody up the call stack still holds it
};
