#include "Common/EventController/EventController.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Common/YesNo/IYesNoView.h"
#include "Engine/Data/Templates.h"
#include "Engine/Input/Input.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Sound/AudioMixer.h"
#include "Engine/Testing/AllocationCount.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/DisabledAdsManager.h"
#include "Global/LoadScene/GameModeType.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Mission/Actor/DefaultActor/DefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/DontDie/DontDieManager.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/NPC/NPCWeaponConfig.h"
#include "Mission/Player/PlayerManager.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/Testing/MissionTest.h"

#include <algorithm>
#include <limits>

namespace
{
// Has an ad whenever the test wants one, and lets it end as the test says.
class TestAds final : public IAdsManager
{
public:
    void ToggleBanner(bool) override {}
    void ShowInterstitial() override {}
    bool IsInterstitialReady() const override { return false; }
    InterstitialState GetInterstitialState() const override { return InterstitialState::NotAvailable; }
    void RunRewardAds(std::function<void(AdsResult)> callback, bool) override { callback(result); }
    bool IsRewardReady(bool) const override { return isReady; }
    void MakeAdsFree() override {}

    bool isReady = true;
    AdsResult result = AdsResult::Finished;
};

// Remembers the question.
class PlayerTestQuestion final : public IYesNoView
{
public:
    void Open() override {}
    void Close() override {}
    void OnFocus() override {}
    void OnFocusLost() override {}
    IUIController* GetCurrentController() const override { return nullptr; }
    SceneObject& GetSceneObject() const override { throw std::logic_error("no object"); }
    ViewType GetViewType() const override { return ViewType::PopUp; }
    bool IsOverlapFocus() const override { return true; }
    bool IsActive() const override { return isAsking; }
    void ResetInputCallers() override {}
    void OpenWithSpecificConfig(const YesNoViewConfig&) override {}
    void OpenWithStandardConfig(std::string_view, std::function<void()>, std::function<void()>) override {}
    void Interrupt(std::string_view key, std::function<void()> yesAction, std::function<void()> noAction) override
    {
        message = key, yes = std::move(yesAction), no = std::move(noAction);
    }
    void SetConfig(std::string_view, std::function<void()>, std::function<void()>) override {}
    void SetConfig(const YesNoViewConfig&) override {}

    bool isAsking = false; // something else
    std::string message;
    std::function<void()> yes;
    std::function<void()> no;
};

// Holds whatever weapon the test takes.
class TestInventory final : public EventOwner<IInventoryManager>
{
public:
    void Take(const WeaponInfo& newWeapon)
    {
        weapon = &newWeapon;
        eventController.RaiseEvent<ChangeCurrentWeaponEvent>({.weaponParametrs = {weapon}});
    }
    bool IsAvailableToShoot() override { return true; }
    const IWeapon* GetCurrentWeapon() const override { return weapon; }
    const WeaponInfo* GetCurrentWeaponInfo() const override { return weapon; }
    void DecreaseAmmo() override {}
    bool CanChangeWeapon() const override { return true; }
    bool WeaponIsReloading() const override { return false; }
    void ReplaceWeapon(int) override {}
    void SwitchWeapon(bool) override {}
    void PutAwayEmptyGun() override {}
    const WeaponInfo* GetEmptyGun() const override { return nullptr; }
    int GetTotalAmmo() const override { return 0; }
    int GetLoadedAmmo() const override { return 0; }
    std::vector<const WeaponInfo*> GetEquippedWeapons() const override { return {weapon}; }
    const WeaponInfo* GetEquippedWeapon() const override { return weapon; }
    bool GetWeaponAmmo(int, PlayerWeaponAmmo&) const override { return false; }
    void UnequipQuestWeapon() override {}
    void EquipQuestWeapon(std::string_view) override {}
    void EquipVehicleWeapon(std::string_view, const std::vector<SceneObject*>&, int) override {}
    void UnequipVehicleWeapon() override {}
    void ToggleInfinityAmmo(bool) override {}
    void UseExtraUsable(std::string_view) override {}
    void StartReloading() override {}
    void SetInfinityAmmo(bool) override {}

private:
    const WeaponInfo* weapon = nullptr;
};

class PlayerTest : public MissionTest, public Tracked
{
protected:
    PlayerTest()
    {
        world.Run(4.0f); // nothing hurts at first
        dontDie->adsManager = &ads;
        dontDie->yesNoView = &question;
        actors->AddListener<PlayerActorChangeEvent>(this, &PlayerTest::OnActorChanged);
    }

    void OnActorChanged(const PlayerActorEventParametrs&) { actorChanges.push_back(ActorName()); }

    std::string ActorName() const { return dynamic_cast<Component&>(*actors->GetCurrentActor()).Class().Name(); }

    void Hit(float damage, DamageType type = DamageType::Simple)
    {
        player->Hit({.ownerId = player->GetPlayerID(), .otherId = -1, .damage = damage, .damageType = type});
    }

    PlayerManager* player = &Bean<PlayerManager>();
    ICurrentActorProcessor* actors = &Bean<ICurrentActorProcessor>();
    DontDieManager* dontDie = &Bean<DontDieManager>();
    TestAds ads;
    PlayerTestQuestion question;
    std::vector<std::string> actorChanges;
};

TEST_F(PlayerTest, ArmourAbsorbsAShareOfTheDamage)
{
    ads.isReady = false;
    const struct
    {
        float armour;
        float damage;
        DamageType type;
        float healthLost;
        float armourLeft;
    } cases[] = {
        {0, 40, DamageType::Bullet, 40, 0},
        {50, 40, DamageType::Bullet, 28, 46},
        {1, 40, DamageType::Blunt, 37, 0}, // 3 more than it can take, three times
        {50, 40, DamageType::Water, 40, 50},
    };
    for (const auto& test : cases)
    {
        player->HealPlayer(1000);
        player->AddArmor(-1000);
        player->AddArmor(test.armour);
        Hit(test.damage, test.type);
        EXPECT_FLOAT_EQ(100 - player->GetPlayerHP(), test.healthLost) << test.armour << " " << ToText(test.type);
        EXPECT_FLOAT_EQ(player->GetPlayerArmor(), test.armourLeft) << test.armour << " " << ToText(test.type);
    }
    player->Hit({.ownerId = player->GetPlayerID() + 1, .otherId = -1, .damage = 10});
    player->Hit({.ownerId = player->GetPlayerID(), .otherId = player->GetPlayerID(), .damage = 10});
    EXPECT_FLOAT_EQ(player->GetPlayerHP(), 60);
}

TEST_F(PlayerTest, SkillsKeepDamageOfTheirKindAway)
{
    const auto lose = [this](const auto& harm)
    {
        player->HealPlayer(1000);
        const float before = player->GetPlayerHP();
        harm();
        return before - player->GetPlayerHP();
    };
    const auto beat = [this] {
        player->HitMelee(
            {.ownerId = player->GetPlayerID(), .otherId = -1, .damage = 20, .damageType = DamageType::Blunt});
    };
    const auto fall = [this]
    {
        player->TeleportPlayer({0, 15, 0}, {}, true);
        RunUntil([this] { return actors->GetCurrentActor() == &Bean<IRagdollPlayerActor>(); });
    };
    const float beaten = lose(beat), fallen = lose(fall);
    for (const char* skill : {"Stat/Defence/Melee/lvl", "Stat/Defence/Fall/lvl"})
        for (const char* level : {"1", "2", "3", "4", "5"})
            Bean<ISlotsManager>().EquipItem(std::string(skill) + level);
    RunUntil([this] { return actors->GetCurrentActor() == &Bean<IDefaultPlayerActor>(); });
    EXPECT_NEAR(lose(beat), 0.6f * beaten, 0.1f);
    EXPECT_NEAR(lose(fall), 0.6f * fallen, 1.0f);
}

TEST_F(PlayerTest, IsDressedAnewOnlyWhenHisClothesChange)
{
    auto& slots = Bean<ISlotsManager>();
    const SceneObject& place = *player->GetCurrentPlayerPresenter().GetModelHelper()->GetPlaceholder(ClothesSlot::Hat);
    slots.EquipItem("Clothes/Head/Hat/Hat1");
    world.Run(0.1f);
    ASSERT_EQ(place.ChildCount(), 1);
    const SceneObject* hat = place.Children().front().get();
    slots.EquipItem("Stat/Defence/Melee/lvl1");
    world.Run(0.1f);
    ASSERT_EQ(place.ChildCount(), 1);
    EXPECT_EQ(place.Children().front().get(), hat);
    slots.UnequipItem("Clothes/Head/Hat/Hat1");
    world.Run(0.1f);
    EXPECT_EQ(place.ChildCount(), 0);
}

TEST_F(PlayerTest, SurvivesTheFirstShellOfAPoliceTank)
{
    NPCWeaponConfig gun;
    gun.weapon = &Bean<IDatabaseManager>().GetInfo<WeaponInfo>("Weapon/Vehicle/PoliceTankMainGun");
    SceneObject& muzzle = SceneObject::Create("Muzzle");
    muzzle.SetPosition({0, 1, 25});
    Bean<INPCShootManager>().ShootProjectile(-2, gun, muzzle, muzzle.Position(),
                                             Player().GetPlayerPosition() + Vector3::Up, {});
    world.Run(2.0f);
    EXPECT_LT(Player().GetPlayerHP(), 80.0f);
    EXPECT_GT(Player().GetPlayerHP(), 0.0f);
}

TEST_F(PlayerTest, TheDeadComeBackWhereTheirDeathLeads)
{
    ads.isReady = false;
    ITimeScaleChanger notice;
    const AudioMixer& mixer = *Assets::FindLoaded<AudioMixer>();
    const auto CityVolume = [&] { return mixer.Gain(mixer.FindGroup("City")); };
    for (const auto& [type, place] :
         {std::pair{DamageType::Bullet, Vector3{50, 0, 0}}, {DamageType::Water, Vector3{0, 0, 70}}})
    {
        player->AddArmor(-1000);
        Hit(1000, type);
        EXPECT_FALSE(player->IsAlive());
        EXPECT_EQ(ActorName(), "RagdollPlayerActor");
        EXPECT_FALSE(Bean<ICommonGameView>().IsActive());
        EXPECT_EQ(Time::Scale(), 0.5f);
        Hit(1000, type); // nobody dies twice
        world.Run(0.5f);
        EXPECT_EQ(CityVolume(), 0.0f);
        Bean<ITimeScaleManager>().Pause(notice);
        Bean<ITimeScaleManager>().Resume(notice);
        EXPECT_EQ(Time::Scale(), 0.5f) << "a notice that is closed doesn't hurry his death";
        world.Run(6.5f);
        EXPECT_TRUE(player->IsAlive());
        EXPECT_EQ(ActorName(), "DefaultPlayerActor");
        EXPECT_TRUE(Bean<ICommonGameView>().IsActive());
        EXPECT_EQ(Time::Scale(), 1.0f);
        EXPECT_GT(CityVolume(), 0.0f);
        EXPECT_EQ(player->GetPlayerHP(), player->GetPlayerMaxHP());
        EXPECT_LT(Distance(player->GetPlayerPosition(), place), 0.2f) << ToText(type);
    }
    EXPECT_EQ(actorChanges, (std::vector<std::string>{"RagdollPlayerActor", "DefaultPlayerActor", "RagdollPlayerActor",
                                                      "DefaultPlayerActor"}));
}

TEST_F(PlayerTest, AnAdSavesFromADeadlyBlow)
{
    const struct
    {
        bool saysYes;
        AdsResult result;
        float healthLeft;
    } cases[] = {{true, AdsResult::Finished, 50}, {true, AdsResult::Skipped, 0}, {false, AdsResult::Finished, 0}};
    for (const auto& test : cases)
    {
        world.Run(12.0f); // until it may ask again
        player->HealPlayer(30 - player->GetPlayerHP());
        player->AddArmor(60 - player->GetPlayerArmor());
        Hit(100);
        EXPECT_EQ(player->GetPlayerHP(), 30);
        EXPECT_EQ(question.message, "WatchAdsStayAlive");
        EXPECT_EQ(Time::Scale(), 0.0f);
        ads.result = test.result;
        test.saysYes ? question.yes() : question.no();
        EXPECT_EQ(player->GetPlayerHP(), test.healthLeft);
        EXPECT_EQ(player->IsAlive(), test.healthLeft > 0);
        if (!player->IsAlive())
        {
            question.message.clear();
            world.Run(5.0f);
            Hit(1000);
            EXPECT_EQ(question.message, "") << "asked the dead";
            continue;
        }
        // For a while nothing hurts but the armour.
        Hit(100);
        EXPECT_EQ(player->GetPlayerHP(), 50);
        EXPECT_LT(player->GetPlayerArmor(), 50);
    }
}

TEST_F(PlayerTest, ADeadlyBlowTakesNoOtherQuestionsPlace)
{
    world.Run(12.0f);
    question.isAsking = true;
    Hit(1000);
    EXPECT_EQ(question.message, "");
    EXPECT_TRUE(player->IsAlive());
    question.isAsking = false;
    Hit(1000);
    EXPECT_EQ(question.message, "WatchAdsStayAlive");
}

TEST_F(PlayerTest, NothingSavesFromADestroyedVehicleButFrozenHealth)
{
    dontDie->ToggleGodMod(true);
    player->FreezeHp(true);
    player->AddArmor(50);
    player->CallDie();
    EXPECT_TRUE(player->IsAlive());
    EXPECT_EQ(player->GetPlayerArmor(), 0);
    player->FreezeHp(false);
    player->CallDie();
    EXPECT_FALSE(player->IsAlive());
}

TEST_F(PlayerTest, TheExhaustedMustRest)
{
    while (player->IsEnoughStaminaForAction(StaminaActionType::Kick))
        player->ConfirmStaminaAction(StaminaActionType::Kick);
    player->ConfirmStaminaAction(StaminaActionType::Kick);
    EXPECT_EQ(player->GetPlayerStamina(), 0);
    EXPECT_FALSE(player->IsEnoughStaminaForAction(StaminaActionType::Jump));
    world.Run(1.9f);
    EXPECT_EQ(player->GetPlayerStamina(), 0);
    world.Run(3.0f);
    EXPECT_GT(player->GetPlayerStamina(), 20);
}

TEST_F(PlayerTest, OneModeFollowsTheOther)
{
    IPlayerActor* onFoot = actors->GetCurrentActor();
    auto& falling = dynamic_cast<IPlayerActor&>(Bean<IRagdollPlayerActor>());
    EXPECT_THROW(actors->ProcessNewActor(&falling), std::logic_error);
    EXPECT_THROW(actors->ProcessNewActor(nullptr), std::invalid_argument);
    actors->ProcessNewActor(onFoot);
    EXPECT_TRUE(actorChanges.empty());
    player->FreezeHp(true); // as a quest does, which keeps nobody on his feet
    player->Explode(player->GetPlayerID(), -1, {}, Vector3::Up, 10, DamageType::Acid, 100, ForceMode::Impulse);
    EXPECT_EQ(actors->GetCurrentActor(), onFoot);
    player->Explode(player->GetPlayerID(), -1, {}, Vector3::Up, 10, DamageType::Fire, 100, ForceMode::Impulse);
    EXPECT_EQ(actors->GetCurrentActor(), &falling);
    world.Run(8.0f);
    EXPECT_EQ(actors->GetCurrentActor(), onFoot);
    EXPECT_EQ(actorChanges, (std::vector<std::string>{"RagdollPlayerActor", "DefaultPlayerActor"}));
}

// The landing hurts and throws over, the death throws over: both at once must not.
TEST_F(PlayerTest, AHardLandingThrowsOverOnce)
{
    const struct
    {
        float height;
        float health;
        int falls;
    } cases[] = {{5, 100, 0}, {13, 100, 1}, {13, 10, 1}};
    ads.isReady = false;
    for (const auto& test : cases)
    {
        actorChanges.clear();
        player->HealPlayer(test.health - player->GetPlayerHP());
        player->TeleportPlayer({0, test.height, 0}, {}, true);
        world.Run(2.0f);
        EXPECT_EQ(std::ranges::count(actorChanges, "RagdollPlayerActor"), test.falls)
            << test.height << " m with " << test.health;
        world.Run(12.0f);
        EXPECT_EQ(ActorName(), "DefaultPlayerActor");
    }
}

TEST_F(PlayerTest, WalksWithoutAllocating)
{
    const Vector3 start = player->GetPlayerPosition();
    Hold(InputType::VerticalMove, 1.0f);
    Hold(InputType::Sprint, 1.0f);
    world.Run(1.0f);
    // Some services do something now and then, such as another background sound; the frames between ask for nothing.
    int allocations = std::numeric_limits<int>::max();
    for (int i = 0; i < 5; ++i)
    {
        const AllocationCount count;
        world.Run(0.2f);
        allocations = std::min(allocations, count.Get());
    }
    EXPECT_EQ(allocations, 0);
    EXPECT_GT(Distance(player->GetPlayerPosition(), start), 8.0f);
    EXPECT_LT(player->GetPlayerStamina(), 95.0f);
}

TEST_F(PlayerTest, AnotherMissionBringsAnotherPlayer)
{
    Input::PressKey("W"); // holds the stick while it goes
    world.Run(0.5f);
    const Ref<PlayerManager> old = player;
    Bean<IGameModeManager>().RunGameMode(GameModeType::Tutorial);
    world.Run(0.5f);
    Input::ReleaseKey("W");
    world.Run(7.5f);
    EXPECT_FALSE(old);
    EXPECT_LT(Bean<IPlayerManager>().GetPlayerPosition().Length(), 0.2f);
    EXPECT_EQ(Time::Scale(), 1.0f);
    Input::PressKey("W");
    world.Run(1.0f);
    EXPECT_GT(Bean<IPlayerManager>().GetPlayerPosition().Length(), 2.0f);
    Input::ReleaseKey("W");
}

TEST_F(PlayerTest, OnlyAHeavyWeaponIsPutAwayToSprint)
{
    ContentFiles::Define("TestGun", R"({"name": "Gun", "components": [
        {"class": "WeaponModelHelper", "weaponMuzzle": "."},
        {"class": "WeaponIKPoints", "weaponPivot": ".", "rightHandPoint": ".", "leftHandPoint": ".",
         "rightElbowPoint": "."}]})");
    RangeWeaponInfo heavy;
    RangeWeaponInfo light;
    for (RangeWeaponInfo* weapon : {&heavy, &light})
    {
        weapon->weaponType = WeaponType::Range;
        weapon->reloadSpeed = weapon->fireRate = 1.0f;
        weapon->weaponIKSettings.ikPointsPrefab = &Templates::Get("TestGun");
        weapon->gameplayModelPrefab = Templates::Get("TestGun").Get<WeaponModelHelper>();
        weapon->weaponIKSettings.ikParent = HumanBone::Chest;
    }
    heavy.isHideDuringRunning = true;

    TestInventory inventory;
    auto& onFoot = Bean<DefaultPlayerActor>();
    player->inventoryManager = onFoot.inventoryManager = &inventory;
    onFoot.Play();
    const auto take = [&](const RangeWeaponInfo& weapon)
    {
        inventory.Take(weapon);
        player->SetWeaponModel();
        world.Run(0.1f);
    };
    const auto isSeen = [&] { return player->GetCurrentPlayerPresenter().GetMuzzleTransform()->IsActiveInHierarchy(); };

    take(heavy);
    EXPECT_TRUE(isSeen());
    Hold(InputType::VerticalMove, 1.0f);
    Hold(InputType::Sprint, 1.0f);
    world.Run(0.1f);
    EXPECT_FALSE(isSeen());
    take(light);
    EXPECT_TRUE(isSeen());
    take(heavy);
    EXPECT_FALSE(isSeen());
    Hold(InputType::Sprint, 0.0f);
    world.Run(0.1f);
    EXPECT_TRUE(isSeen());
}
}
