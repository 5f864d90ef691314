#include "Mission/UniversalDialing/CollisionEnter/CollisionEnterFilter.h"

#include "Engine/Objects/Layers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Testing/WorldTest.h"
#include "Mission/UniversalDialing/CollisionEnter/ICollisionEnterManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

namespace
{
// The owner of everything.
class CollisionEnterFilterOwner final : public ICollisionEnterManager
{
public:
    bool IsContainsParentId(int) const override { return true; }
    bool IsContainsChildId(int) const override { return false; }
    void CollisionEnter(int, int otherID, const Collision&) override { reported.push_back(otherID); }

    std::vector<int> reported;
};

class Dialer final : public IUniversalDialer
{
public:
    void* Find(const TypeKey&, int, bool) override { return &owner; }
    CollisionEnterFilterOwner owner;
};

class CollisionEnterFilterTest : public WorldTest
{
protected:
    static BoxCollider& Box(const char* name, SceneObject* parent = nullptr)
    {
        return SceneObject::Create(name, parent).Add<BoxCollider>();
    }

    // The body's colliders touch another thing.
    void Touch(Collider& other, int otherId, std::initializer_list<Collider*> own)
    {
        std::vector<ContactPoint> contacts;
        for (Collider* collider : own)
            contacts.push_back({{}, Vector3::Up, collider, &other});
        filter.Send(1, otherId, {&other, nullptr, {}, {}, contacts}, dialer);
    }

    BoxCollider& hull = Box("Hull");
    BoxCollider& wheel = Box("Wheel");
    BoxCollider& wall = Box("Wall");
    BoxCollider& door = Box("Door", &wall.Object());
    BoxCollider& lamp = Box("Lamp");
    CollisionEnterFilter filter;
    Dialer dialer;
    std::vector<int>& reported = dialer.owner.reported;
};
}

TEST_F(CollisionEnterFilterTest, ReportsEachOtherThingOnceInAStep)
{
    Touch(wall, 10, {&hull});
    Touch(door, 10, {&wheel});
    Touch(lamp, 11, {&hull});
    EXPECT_EQ(reported, (std::vector{10, 11}));

    world.Run(0.1f);
    Touch(door, 10, {&hull});
    EXPECT_EQ(reported, (std::vector{10, 11, 10}));
}

TEST_F(CollisionEnterFilterTest, NobodyCrashesAgainstTheAirWhereTheLandEnds)
{
    wall.Object().SetLayer(Layers::Find("Ends"));
    Touch(wall, -1, {&hull});
    EXPECT_TRUE(reported.empty());
}

TEST_F(CollisionEnterFilterTest, DropsContactsOfIgnoredCollidersWithoutRememberingThem)
{
    Collider* ignored[] = {&wheel, nullptr, &wheel};
    filter.SetIgnoreColliders(ignored);

    Touch(wall, 10, {&hull, &wheel});
    EXPECT_TRUE(reported.empty());

    Touch(wall, 10, {&hull, &hull, &hull, &wheel}); // only the first three contacts count
    EXPECT_EQ(reported, (std::vector{10}));
}
