#pragma once

#include "Mission/QuestManager/Tasks/AbstractTask.h"

// Enemies drop things that the player collects: when they die, or when they are hurt enough.
class CollectItemTask : public AbstractTask
{
public:
    void PickUpTaskItemAction(std::string_view name, int amount) override;
    void RemoveItemById(int id) override;
    void QuestFail() override { RemoveDroppedItems(); }
    void Check(QuestCheck& check) const override;
    void Describe(Fields& fields) override;

protected:
    void SetUpTask() override;

    int TargetCount() const { return targetPickupCount; }
    bool DropsWhenDead() const { return dropItemIfDie; }
    bool DropsWhenHurt(float currentHP, float maxHP) const
    {
        return !dropItemIfDie && HealthPercentage(currentHP, maxHP) <= percentHPDrop;
    }

    // At most a metre from there.
    void DropItem(const Vector3& position);

    // Those that still lie there. For each frame.
    void MarkItems() const;

private:
    struct DroppedItem
    {
        int id;
        Vector3 position;
    };

    void RemoveDroppedItems();

    // Set by designers
    std::string pickupName;
    int targetPickupCount = 1;
    bool dropItemIfDie = true;
    int percentHPDrop = 1; // of health, at which the living drop it

    std::vector<DroppedItem> droppedItems;
    int itemsCollected = 0;
};
