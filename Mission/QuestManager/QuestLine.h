#pragma once

#include "Common/Map/MapIconType.h"
#include "Engine/Data/Assets.h"
#include "Engine/Data/DispensableFile.h"

class Quest;
class QuestProgress;
class Sprite;

// Quests that are played one after the other.
class QuestLine final : public Asset
{
public:
    // The quests that can be started now: open repeatable ones, and the first that was not finished yet.
    std::vector<const Quest*> OpenQuests(const QuestProgress& progress) const;

    bool ContainsQuest(const Quest& quest) const;
    void Describe(Fields& fields) override;

    std::string questLineName;
    Sprite* questLineImage = nullptr;
    MapIconType mapIcon = MapIconType::StartQuestPoint;
    DispensableFile questLineStartPoint; // stands where its quests begin
    std::vector<Quest*> questList;
};

class QuestLinesList final : public Asset
{
public:
    void Describe(Fields& fields) override { fields.Entries("questLines", questLines); }

    std::vector<QuestLine*> questLines;
};
