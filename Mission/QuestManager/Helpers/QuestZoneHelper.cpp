#include "Mission/QuestManager/Helpers/QuestZoneHelper.h"

#include "Common/Map/IMapManager.h"
#include "Engine/Time/Time.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"

void QuestZoneHelper::SetQuestZone(const Vector3& point, float radius)
{
    if (questZoneID == -1)
        questZoneID = questReferences->Get<IRuntimeGeneratorID>().GetUniqueID();
    activeQuestZone = {point, radius};
    exitFromQuestZoneTime = -1.0;
}

void QuestZoneHelper::RemoveQuestZone()
{
    activeQuestZone = std::nullopt;
    exitFromQuestZoneTime = -1.0;
    questReferences->Get<ICommonGameUIController>().SetQuestZoneTimer(-1.0f);
}

void QuestZoneHelper::UpdateProcess()
{
    if (!activeQuestZone)
        return;
    questReferences->Get<IMapManager>().SetMapIconCircle(questZoneID, activeQuestZone->point, activeQuestZone->radius,
                                                         questZoneMapColor);

    Vector3 distance = questReferences->Get<IPlayerManager>().GetPlayerPosition() - activeQuestZone->point;
    distance.y = 0.0f;
    if (distance.Length() <= activeQuestZone->radius)
    {
        exitFromQuestZoneTime = -1.0;
        questReferences->Get<ICommonGameUIController>().SetQuestZoneTimer(-1.0f);
        return;
    }
    if (exitFromQuestZoneTime < 0.0)
        exitFromQuestZoneTime = Time::Now();
    const float elapsed = static_cast<float>(Time::Now() - exitFromQuestZoneTime);
    if (elapsed > AvailableTimeOutOfQuestZone)
        questReferences->Get<IQuestManager>().FailCurrentQuest();
    else
        questReferences->Get<ICommonGameUIController>().SetQuestZoneTimer(AvailableTimeOutOfQuestZone - elapsed);
}
