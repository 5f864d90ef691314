// The developers' table of damage: what each weapon should do, and what it does. To print it:
// ./play --headless --scene ShootingRangeScene --seconds 1000

#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/NPCWeaponInfo.h"
#include "Common/Weapon/Projectile.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Demos/Answers.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Engine/World.h"
#include "Mission/Explosion/ExplosionManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/ShootingRange/ShootingRangeManager.h"

namespace
{
class DamageTable final : public Component
{
public:
    void Describe(Fields& fields) override { fields("seconds", seconds)("range", range)("leveledStats", leveledStats); }

    void Created() override
    {
        Scenes::Keep(Object());
        Scenes::Load("Mission0");
        CallLaterUnscaled(8.0f, &DamageTable::Start);
    }

    void Frame() override
    {
        if (!isStarted)
            return;
        if (Time::Scale() == 0.0f)
            AnswerGame(); // such as a wheel of fortune
        if (manager && manager->IsShooting())
            return;
        if (!manager)
        {
            manager = &SceneObject::Create("ShootingRange").Add<ShootingRangeManager>();
            manager->SetRange(range);
            manager->leveledStats = leveledStats;
            Bean<IPlayerManager>().FreezeHp(true);
            Bean<IPoliceManager>().ToggleFreezeCriminalPoints(true);
            Add<RangeWeaponInfo>(OwnerWeaponType::Player);
            Add<RangeNPCWeaponInfo>(OwnerWeaponType::NPC);
        }
        else
            Tell(weapons[next - 1]);
        Measure();
    }

    void PhysicsStep() override
    {
        if (!manager || !manager->IsShooting())
            return;
        const Tally now{Time::Now(), manager->GetResultedDamage()};
        if (now.damage == last.damage)
            return;
        if (first.time == 0.0 || now.time - first.time < BlastDelay)
            first = now;
        last = now;
    }

    void SwitchedOff() override
    {
        if (!World::IsQuitting())
            Log::Error("The time was over before all weapons were measured");
    }

private:
    static constexpr double BlastDelay = 0.03; // seconds at most from a rocket's hit on

    // All damage up to a hit.
    struct Tally
    {
        double time = 0.0;
        float damage = 0.0f;
    };

    struct Candidate
    {
        std::string name;
        const IRangeWeapon* weapon;
        OwnerWeaponType owner;
    };

    template <class Info>
    void Add(OwnerWeaponType owner)
    {
        for (const Info* info : Bean<IDatabaseManager>().GetAllInfoByType<Info>())
            weapons.push_back({info->GetName(), info, owner});
    }

    void Start()
    {
        Bean<IPlayerManager>().TeleportPlayer(Object().Position(), Object().Rotation(), true);
        isStarted = true;
    }

    void Measure()
    {
        while (next < weapons.size())
        {
            const Candidate& candidate = weapons[next++];
            manager->ResetResult();
            first = last = {};
            manager->SetCurrentWeapon(*candidate.weapon, candidate.owner);
            manager->StartShoot(seconds, false);
            if (manager->IsShooting())
                return;
        }
        World::Quit();
    }

    void Tell(const Candidate& candidate) const
    {
        const IRangeWeapon& weapon = dynamic_cast<const IRangeWeapon&>(*manager->GetResultingWeapon());
        const float expected =
            weapon.damage * (1.0f + static_cast<float>(weapon.critChance) / 100.0f * (weapon.critRate - 1.0f)) +
            BlastOf(weapon);
        // From the first shot on, which needed no wait.
        const double time = last.time - first.time;
        if (time == 0.0 && expected > 0.0f)
            return Log::Error("{} didn't hit twice in {} seconds", candidate.name, seconds);
        Log::Info("{:<36} a second: {:>5.0f} expected, {:>5.0f} measured", candidate.name, expected * weapon.fireRate,
                  time > 0.0 ? (last.damage - first.damage) / time : 0.0);
    }

    // In its middle.
    static float BlastOf(const IRangeWeapon& weapon)
    {
        const auto& explosions = dynamic_cast<const ExplosionManager&>(Bean<IExplosionManager>());
        if (weapon.projectilePrefab)
            return explosions.ParametrsOf(weapon.projectilePrefab->GetExplosionType()).maxDamage;
        return weapon.explosiveBulletChance * 0.01f * explosions.ParametrsOf(weapon.explosiveBulletType).maxDamage;
    }

    float seconds = 0.0f; // for each weapon
    float range = 0.0f;   // metres
    std::vector<LeveledStat> leveledStats;
    Ref<ShootingRangeManager> manager;
    std::vector<Candidate> weapons;
    size_t next = 0;
    Tally first, last;
    bool isStarted = false;
};
const ComponentClass<DamageTable> componentClass{"DamageTable"};
}
