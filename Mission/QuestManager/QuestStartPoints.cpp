#include "Mission/QuestManager/QuestStartPoints.h"

#include "Common/Map/IMapManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/RewardUI/RewardItem.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Sprite.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/QuestManager/QuestLine.h"
#include "Mission/QuestManager/QuestProgress.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"

#include <algorithm>

QuestStartPoints::QuestStartPoints() = default;
QuestStartPoints::~QuestStartPoints() = default;

void QuestStartPoints::Describe(Fields& fields)
{
    fields("questLinesList", questLinesList)("defaultQuestIcon", defaultQuestIcon);
}

const std::vector<QuestLine*>& QuestStartPoints::Lines() const
{
    static const std::vector<QuestLine*> none;
    return questLinesList ? questLinesList->questLines : none;
}

void QuestStartPoints::Build(const QuestProgress& progress)
{
    Remove();
    for (const QuestLine* line : Lines())
        for (const Quest* quest : line->OpenQuests(progress))
            Add(*quest, *line, progress);
}

void QuestStartPoints::Add(const Quest& quest, const QuestLine& line, const QuestProgress& progress)
{
    MapQuest& point = mapPoints.emplace_back();
    point.id = generatorID->GetUniqueID();
    point.quest = &quest;
    point.line = &line;
    point.wasPlayed = progress.IsQuestFinished(quest.questId);
    point.mapIcon = line.mapIcon;
    point.position = quest.StartPosition();
    point.mapInfo = MakeMapInfo(quest, progress);
    if (const SceneObject* sign = line.questLineStartPoint.FindTemplate())
        point.sign = &poolManager->GetFromPool(*sign, point.position, quest.StartRotation());
}

void QuestStartPoints::Remove()
{
    for (const MapQuest& point : mapPoints)
        poolManager->ReturnToPool(point.sign.Get());
    mapPoints.clear();
}

void QuestStartPoints::DrawOnMap() const
{
    for (const MapQuest& point : mapPoints)
        mapManager->SetMapIcon(point.id, point.mapIcon, point.position, {});
}

const Quest* QuestStartPoints::FindNear(const Vector3& position, float distance) const
{
    const auto found = std::ranges::find_if(mapPoints, [&](const MapQuest& point)
                                            { return Distance(point.position, position) <= distance; });
    return found == mapPoints.end() ? nullptr : found->quest;
}

const Quest* QuestStartPoints::NextOf(std::string_view questLineName) const
{
    const auto rank = [&](const MapQuest& point)
    { return std::pair(!point.quest->isRepeatable, point.line->questLineName == questLineName); };
    const MapQuest* next = nullptr;
    for (const MapQuest& point : mapPoints)
        if (!point.wasPlayed && (!next || rank(point) > rank(*next)))
            next = &point;
    return next ? next->quest : nullptr;
}

const QuestLine* QuestStartPoints::LineOf(const Quest& quest) const
{
    const auto line = std::ranges::find_if(Lines(), [&](const QuestLine* line) { return line->ContainsQuest(quest); });
    return line == Lines().end() ? nullptr : *line;
}

const QuestStartPoints::MapQuest* QuestStartPoints::Find(int id) const
{
    const auto found = std::ranges::find(mapPoints, id, &MapQuest::id);
    return found == mapPoints.end() ? nullptr : &*found;
}

const Quest* QuestStartPoints::FindByMapId(int id) const
{
    const MapQuest* point = Find(id);
    return point ? point->quest : nullptr;
}

const IBaseMapInfo* QuestStartPoints::GetMapInfo(int id) const
{
    const MapQuest* point = Find(id);
    if (!point)
        return nullptr;
    Translate(*point->quest, point->mapInfo);
    return &point->mapInfo;
}

QuestRewardMapInfo QuestStartPoints::MakeMapInfo(const Quest& quest, const QuestProgress& progress) const
{
    QuestRewardMapInfo info;
    Translate(quest, info);
    const QuestLine* line = LineOf(quest);
    info.iconSprite = line ? line->questLineImage : defaultQuestIcon;
    storageManager->GetUIRewardItems(progress.RequiredReward(quest, quest.MaxStars()).rewards, info.rewards);
    return info;
}

void QuestStartPoints::Translate(const Quest& quest, QuestRewardMapInfo& info) const
{
    info.name = localizationManager->Translate(quest.titleKey);
    info.description = localizationManager->Translate(quest.descritionKey);
}
