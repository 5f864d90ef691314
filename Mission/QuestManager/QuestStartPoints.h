#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Map/IBaseMapInfo.h"
#include "Common/Map/MapIconType.h"
#include "Engine/Maths/Vector.h"

class ILocalizationManager;
class IMapManager;
class IPoolManager;
class IRuntimeGeneratorID;
class IStorageManager;
class Quest;
class QuestLine;
class QuestLinesList;
class QuestProgress;

// The places in the city where quests can be started: signs there, marks on the map, and what the map says about them.
class QuestStartPoints
{
public:
    QuestStartPoints();
    ~QuestStartPoints();

    // Those of the quests that are open now.
    void Build(const QuestProgress& progress);
    void Remove();

    // In each frame.
    void DrawOnMap() const;

    // The quest that begins there, or none.
    const Quest* FindNear(const Vector3& position, float distance) const;

    // The open one of the line, or else of the first line that has any; then what he can repeat but hasn't played yet.
    const Quest* NextOf(std::string_view questLineName) const;

    // None for a quest without a line.
    const QuestLine* LineOf(const Quest& quest) const;

    // By the ID of its mark on the map; none when there is no such mark.
    const Quest* FindByMapId(int id) const;
    const IBaseMapInfo* GetMapInfo(int id) const;

    QuestRewardMapInfo MakeMapInfo(const Quest& quest, const QuestProgress& progress) const;

    const std::vector<QuestLine*>& Lines() const;
    void Describe(Fields& fields);

private:
    struct MapQuest
    {
        int id = -1;
        const Quest* quest = nullptr;
        const QuestLine* line = nullptr;
        bool wasPlayed = false; // and can be repeated
        MapIconType mapIcon = MapIconType::None;
        Vector3 position;
        Ref<SceneObject> sign;
        mutable QuestRewardMapInfo mapInfo; // translated when asked for: the language may have changed
    };

    void Add(const Quest& quest, const QuestLine& line, const QuestProgress& progress);
    const MapQuest* Find(int id) const;
    void Translate(const Quest& quest, QuestRewardMapInfo& info) const;

    // Set by designers
    QuestLinesList* questLinesList = nullptr;
    Sprite* defaultQuestIcon = nullptr; // of quests without a line

    Inject<ILocalizationManager> localizationManager;
    Inject<IMapManager> mapManager;
    Inject<IPoolManager> poolManager;
    Inject<IRuntimeGeneratorID> generatorID;
    Inject<IStorageManager> storageManager;

    std::vector<MapQuest> mapPoints;
};
