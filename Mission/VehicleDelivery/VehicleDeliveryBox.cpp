#include "Mission/VehicleDelivery/VehicleDeliveryBox.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Time/Time.h"

static const ComponentClass<VehicleDeliveryBox> componentClass{"VehicleDeliveryBox"};

static constexpr int beginTrigger = AnimatorHash("Begin");
static constexpr int openTrigger = AnimatorHash("Open");

void VehicleDeliveryBox::Describe(Fields& fields)
{
    fields("boxObject", boxObject)("parachuteObjects", parachuteObjects)("animators", animators);
    fields("openAnimationTime", openAnimationTime);
}

void VehicleDeliveryBox::Init(const Vector3& dimensions)
{
    static constexpr Vector3 dimensionUpCorners[] = {
        {0.4f, 0.5f, 0.4f}, {0.4f, 0.5f, -0.4f}, {-0.4f, 0.5f, -0.4f}, {-0.4f, 0.5f, 0.4f}};

    openTimer = 0.0f;
    afterOpenAction = nullptr;
    SetTrigger(beginTrigger);
    boxObject->SetLocalScale(dimensions);
    for (size_t i = 0; i < std::min(parachuteObjects.size(), std::size(dimensionUpCorners)); ++i)
        parachuteObjects[i]->SetLocalPosition(dimensionUpCorners[i] * dimensions);
}

void VehicleDeliveryBox::Open(std::function<void()> action)
{
    afterOpenAction = std::move(action);
    SetTrigger(openTrigger);
    openTimer = openAnimationTime;
}

void VehicleDeliveryBox::PhysicsStep()
{
    if (openTimer <= 0.0f)
        return;
    openTimer -= Time::Delta();
    if (openTimer <= 0.0f)
        std::exchange(afterOpenAction, nullptr)();
}

void VehicleDeliveryBox::SetTrigger(int trigger)
{
    for (const Ref<Animator>& animator : animators)
        animator->SetTrigger(trigger);
}
