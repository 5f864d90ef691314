#include "Mission/QuestManager/Tasks/Fights/EnemyMarks.h"

#include "Engine/Objects/SceneObject.h"
#include "Mission/QuestManager/Helpers/QuestNpcHelper.h"
#include "Mission/TargetMark/ITargetMarkManager.h"
#include "Mission/TargetMark/TargetMarkInfo.h"

void MarkEnemies(const QuestReferencesContainer& references, const std::vector<int>& ids)
{
    for (int id : ids)
        if (const SceneObject* enemy =
                references.npcHelper->IsPeaceful(id) ? nullptr : references.npcHelper->GetTargetNpcTransform(id))
            references.targetMarkManagerInstance->SetTarget(TargetMarkType::EnemyTarget, id, enemy->Position(),
                                                            Vector3::Up);
}
