#include "Mission/Player/PlayerModelHelper.h"

#include "Engine/Physics/Collider.h"

static const ComponentClass<PlayerModelHelper> componentClass{"PlayerModelHelper"};

void PlayerModelHelper::Describe(Fields& fields)
{
    ModelHelper::Describe(fields);
    fields("clotheObjectsInfo", wardrobe.clotheObjectsInfo)("hipsOrientedCollider", hipsOrientedCollider);
}

void PlayerModelHelper::ToggleActiveModel(bool status)
{
    if (Object().IsActiveInHierarchy() != status)
        Object().SetActive(status);
}

void PlayerModelHelper::TogglePlaceholder(ClothesSlot slot, bool status)
{
    if (SceneObject* placeholder = GetPlaceholder(slot))
        placeholder->SetActive(status);
}
