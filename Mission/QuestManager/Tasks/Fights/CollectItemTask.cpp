#include "Mission/QuestManager/Tasks/Fights/CollectItemTask.h"

#include "Common/Database/ContentNames.h"
#include "Engine/Maths/Random.h"
#include "Mission/Pickups/IPickupManager.h"
#include "Mission/QuestManager/QuestCheck.h"
#include "Mission/TargetMark/ITargetMarkManager.h"
#include "Mission/TargetMark/TargetMarkInfo.h"

#include <utility>

void CollectItemTask::SetUpTask()
{
    RemoveDroppedItems();
    itemsCollected = 0;
    SetProgress(0, targetPickupCount);
}

void CollectItemTask::DropItem(const Vector3& position)
{
    const Vector2 shift = Random::InsideUnitCircle();
    IPickupManager& pickups = questReferences->Get<IPickupManager>();
    const Vector3 place = pickups.FindDropPlace(position, {shift.x, 0.0f, shift.y});
    const int id = pickups.CreatePickupNonConsumable(pickupName, 1, place, {}, false);
    droppedItems.push_back({id, place});
}

void CollectItemTask::MarkItems() const
{
    for (const DroppedItem& item : droppedItems)
        questReferences->Get<ITargetMarkManager>().SetTarget(TargetMarkType::QuestItemTarget, item.id, item.position);
}

void CollectItemTask::PickUpTaskItemAction(std::string_view name, int)
{
    if (name != pickupName)
        return;
    SetProgress(++itemsCollected, targetPickupCount);
    if (itemsCollected < targetPickupCount)
        return;
    RemoveDroppedItems();
    FinishTask();
}

void CollectItemTask::RemoveItemById(int id)
{
    std::erase_if(droppedItems, [id](const DroppedItem& item) { return item.id == id; });
}

void CollectItemTask::RemoveDroppedItems()
{
    for (const DroppedItem& item : std::exchange(droppedItems, {}))
        questReferences->Get<IPickupManager>().RemovePickup(item.id);
}

void CollectItemTask::Check(QuestCheck& check) const
{
    check.RequireName("pickupName", pickupName);
}

void CollectItemTask::Describe(Fields& fields)
{
    AbstractTask::Describe(fields);
    fields("pickupName", pickupName, ContentNames::Pickup)("targetPickupCount", targetPickupCount)("dropItemIfDie",
                                                                                                   dropItemIfDie);
    fields("percentHPDrop", percentHPDrop);
}
