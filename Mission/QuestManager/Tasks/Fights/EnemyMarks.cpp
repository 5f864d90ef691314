#include "Mission/QuestManager/Tasks/Fights/EnemyMarks.h"

#include "Engine/Objects/SceneObject.h"
#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/TargetMark/ITargetMarkManager.h"
#include "Mission/TargetMark/TargetMarkInfo.h"
#include "Shaders/CityChecker/ObjectOutline.h"

void MarkEnemies(const QuestReferencesContainer& references, const std::vector<int>& ids)
{
    for (int id : ids)
    {
        const SceneObject* enemy =
            references.npcHelper->IsPeaceful(id) ? nullptr : references.npcHelper->GetTargetNpcTransform(id);
        if (!enemy)
            continue;
        references.Get<ITargetMarkManager>().SetTarget(TargetMarkType::EnemyTarget, id, enemy->Position(), Vector3::Up);
        auto* outline = enemy->GetInChildren<ObjectOutline>();
        if (!outline)
            outline = enemy->GetInParents<ObjectOutline>(); // of one who lies, this is the spine
        if (outline)
            outline->ShowNow();
    }
}
