/*
 * Runs bosses from SpawnBoss to RemoveBoss. A boss joins a controller, a status and a behaviour
 * with a model and a presenter lent by the pool. In each frame a living one follows its animation
 * and then its behaviour, while a dead one waits to be removed. Hits, blasts and kicks end in
 * Damage, which lowers the health and calls Die when none is left. The bosses share one health
 * bar, which goes to whichever was hurt last.
 */
#include "Mission/Boss/BossManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/Weapon/NPCWeaponInfo.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Time/Time.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"

#include <algorithm>

static const ComponentClass<BossManager> componentClass{"BossManager", Singleton};

namespace
{
constexpr double AfterDeathLifeTime = 5.0; // seconds
// Of 100 health, sparks start at 35.
constexpr float SparksBelow = 0.35f;       // share of its health
}

void BossManager::Describe(Fields& fields)
{
    Required(fields)("bossPresenterPrefab", bossPresenterPrefab);
}

void BossManager::PostResolved()
{
    commonGameUIController->SetBossHealthSlider(false, 0.0f, 0.0f);
}

// Coming and going

int BossManager::SpawnBoss(std::string_view bossName, const Vector3& position, const Quaternion& rotation)
{
    const auto& info = databaseManager->GetInfo<BossInfo>(bossName);
    auto newBoss = std::make_unique<Boss>();
    // Stays good after newBoss is moved into the list, because the boss itself remains where it is
    // on the heap. The controller's pointer to the status relies on that too.
    Boss& boss = *newBoss;
    boss.controller = BossControllers::Create(info.controllerType);
    boss.behaviour.Begin(info.behaviourGraph->StartState());
    boss.status = {.bossID = runtimeGeneratorID->GetUniqueID(), .bossInfo = &info, .currentHP = info.maxHealth};
    boss.controller->Init(*context, boss.status, MakeWeapons(info));

    boss.model = &poolManager->GetFromPool(*info.modelPrefab, position, rotation);
    BossPresenter& presenter = poolManager->GetFromPool(*bossPresenterPrefab, position, rotation);
    presenter.Setup(*context, *boss.model, info.animatorAvatar, boss.status.bossID, 0.0f);
    presenter.SetAnimatorController(*info.animatorController);
    // Must come before the boss joins the list, as Frame and the lookups reach for the presenter.
    boss.controller->SetPresenter(presenter);

    // Asked before the new boss is added, so it does not count itself. If another is acting, the
    // bar stays with that one until somebody is hurt.
    if (std::ranges::none_of(bosses, &Boss::IsActing))
        ShowHealth(boss.status);
    bosses.Add(std::move(newBoss));
    return boss.status.bossID;
}

std::vector<BossWeaponConfig> BossManager::MakeWeapons(const BossInfo& info) const
{
    std::vector<BossWeaponConfig> weapons;
    for (const BossInfo::BossWeaponSettings& settings : info.usedWeapons)
    {
        BossWeaponConfig& weapon = weapons.emplace_back();
        weapon.Load(databaseManager->GetInfo<NPCWeaponInfo>(settings.weaponName));
        // Points into the info, which must outlive the weapons.
        weapon.bossWeaponSettings = &settings;
    }
    return weapons;
}

void BossManager::RemoveBoss(int id)
{
    Boss* boss = bosses.Find(id);
    if (!boss)
        return;
    vfxManager->StopEffect(boss->sparks);
    // A boss taken away alive goes without a blast. The burst needs the place of a bone, so it
    // comes before the model goes back.
    if (boss->status.isDead)
        Burst(*boss, HumanBone::Chest, "Death/Robot/Explosion");
    BossPresenter& presenter = boss->controller->GetBossPresenter();
    // Model and presenter return to the pool as separate objects, so they are parted first.
    boss->model->SetParent(nullptr);
    presenter.DeInit();
    poolManager->ReturnToPool(boss->model);
    poolManager->ReturnToPool(&presenter);

    // The boss is not to be touched after this; what the pool needed was taken from it above.
    bosses.Remove(*boss);
    if (bosses.IsEmpty())
        commonGameUIController->SetBossHealthSlider(false, 0.0f, 0.0f);
}

void BossManager::GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const
{
    presenters.clear();
    for (const Boss& boss : bosses)
        if (!boss.status.isDead)
            presenters[boss.ID()] = &boss.controller->GetBossPresenter();
}

SceneObject* BossManager::GetTargetTransform(int id) const
{
    // Unlike GetPresenters, this still finds a dead boss until it is removed.
    const Boss* boss = bosses.Find(id);
    return boss ? &boss->controller->GetBossPresenter().GetTransform() : nullptr;
}

// Hits

void BossManager::Hit(const HitParams& hitParams)
{
    Damage(hitParams.ownerId, hitParams.damage, hitParams.damageType);
}

// A giant stands in the middle of its own blasts.
void BossManager::Explode(int id, int initiatorID, const Vector3&, const Vector3&, float damage, DamageType damageType,
                          float, ForceMode)
{
    if (initiatorID != id)
        Damage(id, damage, damageType);
}

void BossManager::Kick(int id, float damage, float, const Vector3&, const Vector3&)
{
    // Lessened by the boss's resist to Blunt, if it has one.
    Damage(id, damage, DamageType::Blunt);
}

bool BossManager::IsHitTargetLivelyAndNotDead(int targetID, const Vector3&, const Vector3&) const
{
    const Boss* boss = bosses.Find(targetID);
    return boss && !boss->status.isDead;
}

void BossManager::Damage(int id, float damage, DamageType damageType)
{
    Boss* boss = bosses.Find(id);
    // The dead take no more damage, so Die comes once for a boss.
    if (!boss || boss->status.isDead)
        return;
    const float nearlyBeaten = boss->status.bossInfo->maxHealth * SparksBelow;
    // Together with the test below, this starts the sparks only on the hit that crosses the limit.
    // With 100 health, a fall from 40 to 30 starts them; a further fall to 20 does not.
    const bool wasWell = boss->status.currentHP > nearlyBeaten;
    boss->status.currentHP -= boss->status.bossInfo->DamageAfterResist(damage, damageType);
    if (wasWell && boss->status.currentHP <= nearlyBeaten)
    {
        boss->sparks.Set("Damaged/Robot/Sparks",
                         boss->controller->GetBossPresenter().GetModelHelper()->GetBoneTransform(HumanBone::Chest));
        vfxManager->PlayEffect(boss->sparks);
    }
    // Health may be below zero by now; ShowHealth then hides the bar.
    ShowHealth(boss->status);
    if (boss->status.currentHP <= 0.0f)
        Die(*boss);
}

void BossManager::Die(Boss& boss)
{
    // Set before the controller, the effects and the quests hear of it, so that any hit arising
    // from those calls is ignored by Damage.
    boss.status.isDead = true;
    boss.status.dieTime = Time::Now();
    boss.controller->BossDie();
    Burst(boss, HumanBone::Head, "Death/Robot/Head explosion");
    questManager->GetActionReceiver().BossKilledAction(boss.status.bossID);
}

void BossManager::Burst(Boss& boss, HumanBone bone, std::string_view effect) const
{
    SimpleDirectedVFXParameters burst{effect};
    // Takes the bone's position at this moment and not the bone, so the effect does not hang on a
    // model about to go back to the pool. The sparks are given the bone itself.
    burst.Set(boss.controller->GetBossPresenter().GetModelHelper()->GetBoneTransform(bone)->Position(), Vector3::Up);
    vfxManager->PlayEffect(burst);
}

void BossManager::ShowHealth(const BossStatus& status)
{
    commonGameUIController->SetBossHealthSlider(status.currentHP > 0.0f, status.currentHP, status.bossInfo->maxHealth);
}

// What they do

void BossManager::Frame()
{
    for (Boss& boss : bosses)
        if (!boss.status.isDead)
            Update(boss);
        else if (Time::Now() - boss.status.dieTime >= AfterDeathLifeTime)
            RemoveBoss(boss.ID());
}

// Its own blow may be the end of it.
void BossManager::Update(Boss& boss)
{
    boss.controller->ProcessUpdate();
    // Asks afresh at each call, so an action that ends the boss is noticed before the behaviour
    // goes on.
    const auto goesOn = [&] { return boss.IsActing(); };
    boss.behaviour.DoActions(*context, *boss.controller, goesOn);
    boss.behaviour.TakeTransition(*context, *boss.controller, goesOn);
}

void BossManager::PhysicsStep()
{
    for (Boss& boss : bosses)
        if (!boss.status.isDead)
            boss.controller->ProcessFixedUpdate();
}
