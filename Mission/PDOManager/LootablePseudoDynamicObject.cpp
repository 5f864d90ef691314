#include "Common/Database/ContentNames.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Maths/Random.h"
#include "Engine/Maths/Ranges.h"
#include "Engine/Objects/Routine.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Loot/LootInfo.h"
#include "Mission/PDOManager/HittablePseudoDynamicObject.h"
#include "Mission/PDOManager/IPDOReceiver.h"
#include "Mission/Pickups/IPickupManager.h"

#include <cmath>
#include <utility>

namespace
{
constexpr float TimePartForResetRotation = 0.5f; // of the time that it takes to open
constexpr int Animate = AnimatorHash("Animate");
constexpr int Opened = AnimatorHash("Opened");
}

// A prop that opens when it was hit, and throws out what is in it. Then it is empty for a while.
class LootablePseudoDynamicObject final : public HittablePseudoDynamicObject
{
public:
    PDOType GetPDOType() const override { return PDOType::Lootable; }

    void TogglePDO(bool status) override
    {
        HittablePseudoDynamicObject::TogglePDO(status);
        if (!status)
            return;
        startRotation = Object().Rotation();
        isLootable = services.receiver->SecondsSinceLooted(*this) >= lootableCooldown;
        if (isLootable)
        {
            lifeSoundID = services.soundManager->Play(lootableSound, Object(), 1.0f);
            lifeEffect.Set(lootableEffect, &Object());
            services.vfxManager->PlayEffect(lifeEffect);
        }
        if (animator)
            animator->SetBool(Opened, !isLootable);
    }

    void Describe(Fields& fields) override
    {
        HittablePseudoDynamicObject::Describe(fields);
        fields("mainCollider", mainCollider)("lootableSound", lootableSound, ContentNames::Sound)(
            "lootableEffect", lootableEffect, ContentNames::Effect);
        fields("dropLootSound", dropLootSound, ContentNames::Sound)("dropLootEffect", dropLootEffect,
                                                                    ContentNames::Effect)("animator", animator);
        fields("resetRotationOnOpen", resetRotationOnOpen)("lootableCooldown", lootableCooldown);
        fields("openDelay", openDelay)("dropLootPointOffset", dropLootPointOffset);
        fields("pickupForceMultipler", pickupForceMultipler)("lootInfo", lootInfo);
    }

protected:
    void ResetPDO() override
    {
        StopLifeSigns();
        if (animator)
            animator->ResetTrigger(Animate);
        HittablePseudoDynamicObject::ResetPDO();
    }

    void OnPDODestroy() override
    {
        if (!std::exchange(isLootable, false))
            return;
        if (animator && openDelay > 0.0f)
            animator->SetTrigger(Animate);
        StartRoutine(Open()); // ends with a reset, which switches the object off
    }

private:
    Routine Open()
    {
        const double start = Time::Now();
        for (float time = 0.0f; time < openDelay; time = static_cast<float>(Time::Now() - start))
        {
            if (resetRotationOnOpen)
                Object().SetRotation(Slerp(Object().Rotation(), startRotation,
                                           std::min(time / (openDelay * TimePartForResetRotation), 1.0f)));
            co_await Wait::NextFrame();
        }
        if (resetRotationOnOpen)
            Object().SetRotation(startRotation);
        DropLoot();
    }

    void DropLoot()
    {
        PlaySound(dropLootSound, Object().Position());
        PlayEffect(dropLootEffect, Object().Position(), Vector3::Up);
        const Vector3 place = Object().ToWorldPoint(dropLootPointOffset);
        for (const Drop& drop : lootInfo->GetDropLoot())
            for (int i = 0; i < drop.count; ++i)
            {
                const Vector3 way = Random::UnitVector() * pickupForceMultipler.Random();
                services.pickupManager->CreatePickupFlyOut(drop.lootType, drop.amount, place, true,
                                                           {way.x, std::abs(way.y), way.z}, mainCollider.Get());
            }
        StopLifeSigns();
        services.receiver->OnPDOLooted(*this);
    }

    void StopLifeSigns()
    {
        services.soundManager->Stop(std::exchange(lifeSoundID, -1));
        services.vfxManager->StopEffect(lifeEffect);
    }

    // Set by designers
    Ref<Collider> mainCollider; // which the loot flies through
    std::string lootableSound = "None";
    std::string lootableEffect = "None";
    std::string dropLootSound = "None";
    std::string dropLootEffect = "None";
    Ref<Animator> animator;
    bool resetRotationOnOpen = false;
    float lootableCooldown = 0.0f; // seconds, as the next
    float openDelay = 0.0f;
    Vector3 dropLootPointOffset;
    RangedFloat pickupForceMultipler{1.0f, 1.0f}; // metres a second
    LootInfo* lootInfo = nullptr;

    bool isLootable = false;
    Quaternion startRotation;
    int lifeSoundID = -1;
    ParentedVFXParameters lifeEffect;
};
static const ComponentClass<LootablePseudoDynamicObject> componentClass{"LootablePseudoDynamicObject"};
