/*
 * Checks whom the dialer picks when several managers own the same entity, when the ID is that of a
 * child, and when nobody fits. Three managers sit in a fixed order on one scene object, and two of
 * them take hits while the first takes status effects. Each test dials an ID and tells from the
 * answer, or from the damage counted, who got the call.
 */
#include "Mission/UniversalDialing/UniversalDialer.h"

#include "Common/StatusEffects/IStatusEffectReceiverManager.h"
#include "Engine/Testing/WorldTest.h"
#include "Mission/Ability/Kick/IKickableManager.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

namespace
{
// Owns one entity with one child.
class UniversalDialerOwner : public Component, public virtual IDialableManager
{
public:
    bool IsContainsParentId(int id) const override { return id == ownId; }
    bool GetChildrensIds(int id, std::vector<int>& ids) const override
    {
        ids.assign(1, childId);
        return id == ownId;
    }
    bool IsContainsChildId(int id) const override { return id == childId; }

    int ownId = 0;
    int childId = 0;
};

// Adds up the damage it takes, so that a test can see which of two equal managers was hit.
class Prop final : public UniversalDialerOwner, public IHitReceiverManager
{
public:
    void Hit(const HitParams& hit) override { damage += hit.damage; }
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return true; }

    float damage = 0.0f;
};
const ComponentClass<Prop> propClass{"TestProp"};

class Bus final : public UniversalDialerOwner, public IStatusEffectReceiverManager
{
public:
    void UpdateStatusEffect(const StatusEffectStuff&) override {}
    void RemoveStatusEffect(const StatusEffectStuff&) override {}
    // Answers false where the receiver that ignores calls answers true, which lets a test tell the
    // two apart.
    bool IsIgnoreStatusEffect(int, std::string_view) const override { return false; }
};
const ComponentClass<Bus> busClass{"TestBus"};

class UniversalDialerTest : public WorldTest
{
protected:
    UniversalDialerTest()
    {
        // All three own entity 1, so only their type and their place in the list decide who gets a
        // call for it.
        bus.ownId = 1, bus.childId = 2;
        prop.ownId = 1, prop.childId = 3;
        otherProp.ownId = 1;
        dialer.managerList = std::vector<IDialableManager*>{&bus, &prop, &otherProp};
    }

    // Must stay the first member: the references below are initialised in order of declaration,
    // and each adds its component to this object.
    SceneObject& object = SceneObject::Create("Managers");
    Bus& bus = object.Add<Bus>();
    Prop& prop = object.Add<Prop>();
    Prop& otherProp = object.Add<Prop>();
    UniversalDialer& dialer = object.Add<UniversalDialer>();
};
}

TEST_F(UniversalDialerTest, FindsTheFirstOwnerThatTakesTheCall)
{
    // The bus comes first and owns 1, but takes no hits, so it is passed over and prop gets the
    // call.
    dialer.Dial<IHitReceiverManager>(1).Hit({.ownerId = 1, .damage = 5.0f});

    EXPECT_EQ(prop.damage, 5.0f);
    EXPECT_EQ(otherProp.damage, 0.0f);
    // Every manager is an IDialableManager, so with this type the first in the list wins.
    EXPECT_EQ(&dialer.Dial<IDialableManager>(1), static_cast<IDialableManager*>(&bus));
}

TEST_F(UniversalDialerTest, FindsChildrenOnlyWhenAsked)
{
    // 2 is the child of the bus, and no manager owns it as a parent.
    EXPECT_FALSE(dialer.Dial<IStatusEffectReceiverManager>(2, true).IsIgnoreStatusEffect(2, "Flame"));
    EXPECT_TRUE(dialer.Dial<IStatusEffectReceiverManager>(2).IsIgnoreStatusEffect(2, "Flame"));
}

TEST_F(UniversalDialerTest, GivesAReceiverThatIgnoresCallsForNobody)
{
    IHitReceiverManager& nobody = dialer.Dial<IHitReceiverManager>(99);
    nobody.Hit({.ownerId = 99, .damage = 5.0f});

    EXPECT_FALSE(nobody.IsHitTargetLivelyAndNotDead(99, {}, {}));
    // Starts with an entry, to show that the call empties the list.
    std::vector<int> children{1};
    EXPECT_FALSE(nobody.GetChildrensIds(99, children));
    EXPECT_TRUE(children.empty());
    // Entity 1 has owners, but none that can be kicked, so this too ends at the receiver that
    // ignores calls.
    EXPECT_EQ(dialer.Dial<IKickableManager>(1).GetTargetType(), EntityType::Vehicle);
}
