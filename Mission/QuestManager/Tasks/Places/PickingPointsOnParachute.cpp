#include "Common/Database/ContentNames.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActor.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/Helpers/QuestScoreHelper.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/QuestManager/Tasks/AbstractTask.h"
#include "Mission/TargetMark/ITargetMarkManager.h"

#include <algorithm>

// Signs in the air, collected in the fall.
class PickingPointsOnParachute final : public AbstractTask
{
public:
    void UpdateProcess() override
    {
        for (const Ref<SceneObject>& item : itemsPositions)
            if (item->IsActiveInHierarchy() && IsPlayerNear(item->Position(), radiusPointDetect))
                Collect(*item);
        const float height = questReferences->Get<IPlayerManager>().GetPlayerPosition().y;
        if (!questReferences->Get<ICurrentActorProcessor>().GetCurrentActor()->IsOnGround())
            lastTimeInAir = Time::Now();
        const bool isOnRoof = Time::Now() - lastTimeInAir > TimeOnRoof;
        if (height >= ThereOrHere(finishPoint).Position().y && !isOnRoof)
            return MarkNext(height);
        RemovePoints();
        FinishTask();
    }

    void QuestFail() override { RemovePoints(); }

    void Check(QuestCheck& check) const override
    {
        check.Require(!itemsPositions.empty(), "itemsPositions", "needs a place");
        check.Require(pointPrefab.Get(), "pointPrefab", "must be set");
    }

    void Describe(Fields& fields) override
    {
        AbstractTask::Describe(fields);
        fields("pickingSound", pickingSound, ContentNames::Sound)("radiusPointDetect",
                                                                  radiusPointDetect)("scoreForItem", scoreForItem);
        fields("itemsPositions", itemsPositions)("pointPrefab", pointPrefab)("finishPoint", finishPoint);
    }

private:
    static constexpr double TimeOnRoof = 3.0; // seconds

    void SetUpTask() override
    {
        RemovePoints();
        collected = 0;
        lastTimeInAir = Time::Now();
        for (const Ref<SceneObject>& item : itemsPositions)
        {
            item->SetActive(true);
            points.push_back(&SceneObject::Copy(*pointPrefab, item.Get()));
        }
        ShowProgress();
    }

    // The first one that the player has not yet fallen past, and the finish behind the last.
    void MarkNext(float height) const
    {
        const auto isAhead = [height](const Ref<SceneObject>& item)
        { return item->IsActiveInHierarchy() && item->Position().y < height; };
        const auto next = std::ranges::find_if(itemsPositions, isAhead);
        const SceneObject& target = next != itemsPositions.end() ? **next : ThereOrHere(finishPoint);
        questReferences->Get<ITargetMarkManager>().UpdateSetDefaultTargetPoint(target.Position());
    }

    void Collect(SceneObject& item)
    {
        item.SetActive(false);
        ++collected;
        ShowProgress();
        questReferences->scoreHelper->AddScore(scoreForItem);
        questReferences->Get<ISoundManager>().Play(pickingSound, item, 1.0f);
    }

    void ShowProgress() { SetProgress(collected, static_cast<int>(itemsPositions.size())); }

    void RemovePoints()
    {
        for (const Ref<SceneObject>& point : points)
            if (point)
                point->Destroy();
        points.clear();
    }

    // Set by designers
    std::string pickingSound;
    float radiusPointDetect = 1.0f; // metres
    int scoreForItem = 0;
    std::vector<Ref<SceneObject>> itemsPositions;
    Ref<SceneObject> pointPrefab;
    Ref<SceneObject> finishPoint; // whoever is lower is done, or has landed on a roof

    std::vector<Ref<SceneObject>> points;
    int collected = 0;
    double lastTimeInAir = 0.0;
};
static const ComponentClass<PickingPointsOnParachute> componentClass{"PickingPointsOnParachute"};
