#include "Mission/QuestManager/QuestLine.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Sprite.h"
#include "Mission/QuestManager/QuestProgress.h"

#include <algorithm>

static const AssetClass<QuestLine> questLineClass{"QuestLine"};
static const AssetClass<QuestLinesList> listClass{"QuestLinesList"};

void QuestLine::Describe(Fields& fields)
{
    fields("questLineName", questLineName)("questLineImage", questLineImage)("mapIcon", mapIcon);
    fields("questLineStartPoint", questLineStartPoint).Entries("questList", questList);
}

std::vector<const Quest*> QuestLine::OpenQuests(const QuestProgress& progress) const
{
    std::vector<const Quest*> open;
    for (const Quest* quest : questList)
    {
        const bool isOpen = progress.IsAllDependenciesAreEliminated(*quest);
        if (isOpen && quest->isRepeatable)
            open.push_back(quest);
        else if (!progress.IsQuestFinished(quest->questId))
        {
            if (isOpen)
                open.push_back(quest);
            break;
        }
    }
    return open;
}

bool QuestLine::ContainsQuest(const Quest& quest) const
{
    return std::ranges::find(questList, &quest) != questList.end();
}
