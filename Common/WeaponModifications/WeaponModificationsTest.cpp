#include "Common/Database/IDatabaseManager.h"
#include "Common/Texts/Texts.h"
#include "Common/Weapon/MeleeWeaponInfo.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"
#include "Common/WeaponModifications/IWeaponProgressionTracker.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/Inventory/MeleeResultingWeapon.h"
#include "Mission/Inventory/RangedResultingWeapon.h"

namespace
{
class WeaponModificationsTest : public ServicesTest, public Tracked
{
protected:
    // Each level of practice takes 100.
    void StartGame()
    {
        StartServices(LoadSceneManager + "," + Preferences +
                      R"(, "LocalizationManager", "WeaponProgressionTracker", "WeaponModsManager",
            {"class": "DatabaseManager",
            "weaponDatabase": {"class": "WeaponDatabase", "entities": [
                {"class": "RangeWeaponInfo", "weaponName": "Gun", "damage": 100, "cartridgeClipSize": 10,
                 "progressionCurve": "Straight", "modsComposition": "All", "explosiveBulletChance": 50},
                {"class": "FistWeaponInfo", "weaponName": "Fist", "modsComposition": "Nothing",
                 "gameplayModelPrefab": {"WeaponModelHelper": {}}}]},
            "modsDatabase": {"class": "ModsDatabase", "entities": [
                {"class": "RangeWeaponSimpleStatMod", "identificator": "Damage", "modNameKey": "EXIT"},
                {"class": "RangeWeaponSimpleStatMod", "identificator": "MoreDamage"},
                {"class": "RangeWeaponSimpleStatMod", "identificator": "Clip", "stat": "ClipSize"},
                {"class": "RangeWeaponSimpleStatMod", "identificator": "Crit", "stat": "CriticalChance"},
                {"class": "RangeWeaponExplosiveBulletsMod", "identificator": "Blast"}]},
            "modsCompositionsDatabase": {"class": "ModsCompositionsDatabase", "entities": [
                {"class": "ModsComposition", "identificator": "Nothing"},
                {"class": "ModsComposition", "identificator": "All", "lines": [
                    {"rows": ["Damage", "Clip"]}, {"rows": ["Crit", "Blast", "MoreDamage"]}]}]},
            "weaponProgressionCurveDatabase": {"class": "WeaponProgressionCurveDatabase", "entities": [
                {"class": "WeaponProgressionCurveInfo", "curveName": "Straight",
                 "progressionCurve": {"class": "WeaponProgressionCurve"}}]}})");
        Mods().AddListener<ModsChangedEvent>(this, &WeaponModificationsTest::OnChange);
    }

    RangedResultingWeapon Moded(const ModLevels* levels = nullptr)
    {
        RangedResultingWeapon weapon(Bean<IDatabaseManager>().GetInfo<RangeWeaponInfo>("Gun"));
        Mods().GetModedVersion(weapon, levels);
        return weapon;
    }

    void OnChange(const ModsEventParametrs& event) { changed += event.modedObjectName; }
    IWeaponModsManager& Mods() { return Bean<IWeaponModsManager>(); }
    IWeaponProgressionTracker& Practice() { return Bean<IWeaponProgressionTracker>(); }

    std::string changed;
};
}

TEST_F(WeaponModificationsTest, ModificationsAddUp)
{
    StartGame();
    EXPECT_FALSE(Mods().ItemIsModdable("Fist"));
    ASSERT_TRUE(Mods().ItemIsModdable("Gun"));
    EXPECT_EQ(Moded().damage, 100.0f);
    EXPECT_EQ(Moded().explosiveBulletChance, 0); // the weapon's own is replaced

    const ModLevels levels{{1, 5}, {3, 2, 99}};
    const RangedResultingWeapon weapon = Moded(&levels);
    EXPECT_FLOAT_EQ(weapon.damage, 100.0f * 1.05f * 1.25f);
    EXPECT_EQ(weapon.cartridgeClipSize, 12); // 12.5, to the even side
    EXPECT_EQ(weapon.critChance, 15);
    EXPECT_EQ(weapon.explosiveBulletChance, 40);

    MeleeResultingWeapon fist(Bean<IDatabaseManager>().GetInfo<MeleeWeaponInfo>("Fist"));
    Mods().GetModedVersion(fist);
    EXPECT_EQ(Mods().GetAdditionalPointsLimit("Gun"), 25 - 15);
}

TEST_F(WeaponModificationsTest, LevelsOutliveTheProgram)
{
    StartGame();
    Mods().UpgradeMode("Gun", 0, 0);
    Mods().UpgradeMode("Gun", 0, 0);
    Mods().UpgradeMode("Gun", 1, 0);
    EXPECT_EQ(changed, "GunGunGun");
    Practice().AddExp("Gun", 250);
    Practice().SpendProgressionPoint("Gun");
    auto& preferences = Bean<IPreferenceManager>();
    preferences.SaveValue("GunClip", -3);
    preferences.SaveValue("GunBlast", 1000);
    preferences.EmergencySave();

    EndProgram();
    StartGame();
    EXPECT_EQ(Mods().GetInstaledModLevels("Gun"), (ModLevels{{2, 0}, {1, 5, 0}}));
    EXPECT_EQ(Practice().CurrentLevel("Gun"), 2);
    EXPECT_EQ(Practice().FreeProgressionPoints("Gun"), 1);
    Mods().ResetInstaledMods("Gun");
    EXPECT_EQ(Bean<IPreferenceManager>().LoadValue("GunDamage", 7), 0);
}

TEST_F(WeaponModificationsTest, PracticeMakesLevels)
{
    StartGame();
    const struct
    {
        int exp;
        int level;
        int current;
    } steps[] = {{0, 0, 0}, {99, 0, 99}, {1, 1, 0}, {240, 3, 40}};
    for (const auto& step : steps)
    {
        Practice().AddExp("Gun", step.exp);
        EXPECT_EQ(Practice().CurrentLevel("Gun"), step.level);
        EXPECT_EQ(Practice().CurrentExp("Gun"), step.current);
    }
    Practice().ForcedLevelUp("Gun");
    EXPECT_EQ(Practice().CurrentLevel("Gun"), 4);
    EXPECT_EQ(Practice().CurrentExp("Gun"), 40);
    Practice().AddExp("Gun", 2'000'000'000);
    Practice().AddExp("Gun", 2'000'000'000);
    EXPECT_EQ(Practice().CurrentLevel("Gun"), 15);
    EXPECT_EQ(Practice().ExpForLevelUp("Gun"), 0);
}

TEST_F(WeaponModificationsTest, DescriptionsCompareLevels)
{
    StartGame();
    EXPECT_EQ(Mods().GetModName("Gun", 0, 0), "Exit");
    const std::vector<std::string> values{"5", "10"};
    EXPECT_EQ(FillPlaces("+{0} %, then +{1} %", values), "+5 %, then +10 %");
    EXPECT_EQ(FillPlaces("{2} {x} {0", values), "{2} {x} {0"); // a translator's slip
    EXPECT_EQ(FormatExactly(2.5f) + FormatExactly(10.0f), "2.510");
}
