#include "Mission/NPC/NPCRagdollController.h"

#include "Mission/NPC/INPCManager.h"

void NPCRagdollController::OnFailWakeupAttempt()
{
    npcManager.RagdollControllerFailedWakeupAttempt(*this);
}

bool NPCRagdollController::AdditionalStandUpCondition() const
{
    return npcManager.IsRagdollControllerCanStandUp(*this);
}

void NPCRagdollController::EndStandUp()
{
    npcManager.RagdollControllerStandUp(*this);
}
