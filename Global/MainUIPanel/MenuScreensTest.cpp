#include "Bindero/Core/GlobalContext.h"
#include "Common/Map/IBaseMapInfo.h"
#include "Common/WeaponModifications/IWeaponModsView.h"
#include "Common/WeaponModifications/IWeaponProgressionTracker.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Dropdown.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Interface/TabGroup.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/DateTime.h"
#include "Engine/World.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/CharacterCustomizationUI/ICustomizationUIView.h"
#include "Global/DailyRewards/IDailyRewardView.h"
#include "Global/MainUIPanel/IMainUIView.h"
#include "Global/Map/IMapUIController.h"
#include "Global/Map/IMessageView.h"
#include "Global/MenuUI/InfoUIPanel/IInfoView.h"
#include "Global/MenuUI/Options/IOptionsUIView.h"
#include "Global/Performance/IQualityManager.h"
#include "Global/RewardUIGlobal/IMenuRewardView.h"
#include "Global/Statistics/UI/IGameStatisticsView.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Testing/LayoutSweep.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/SkillUIPanel/ISkillView.h"

namespace
{
constexpr const char* ModedRifle = "Weapon/Rifle/MA";

// The game's own menu.
class MenuScreensTest : public WorldTest
{
protected:
    MenuScreensTest()
    {
        ContentFiles::Define("Config/TimeService", R"({"form": "Device"})");
        world.LoadScene("Menu");
        world.Run(0.2f);
        Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu); // the first start goes straight into play
    }

    template <class T>
    T& Bean()
    {
        return GlobalContext::Instance().GetBean<T>();
    }
    IStorageManager& Storage() { return Bean<IStorageManager>(); }

    template <class T>
    static T& At(const std::string& path)
    {
        return *Scenes::FindObject(path)->Get<T>();
    }
    static void Tap(const std::string& path) { At<Button>(path).PointerClick(pointer); }
    static inline Pointer pointer;

    void CheckScreen(const std::string& name)
    {
        const std::string path = "Screens/" + name;
        CheckLayouts(world, Bean<ILocalizationManager>(), {path.c_str(), "Screens/Toolbar"});
    }
    void CheckWithoutToolbar(const std::string& name)
    {
        const std::string path = "Screens/" + name;
        CheckLayouts(world, Bean<ILocalizationManager>(), {path.c_str()});
    }
};
}

TEST_F(MenuScreensTest, AllHaveTheirPlaceInAllLanguages)
{
    Storage().SetMoney(1234567);
    Storage().SetSkillPoints(12);
    Bean<IMainUIView>().Open();
    Bean<IMainUIView>().ViewQuestButtons(true);
    Bean<IMainUIView>().EnableMapButton(true);
    Bean<IMainUIView>().EnableShopButton(true);
    CheckScreen("Main");

    Bean<IOptionsUIView>().Open();
    for (int tab = 0; tab < 3; ++tab)
    {
        At<TabGroup>("Screens/Options/Safe/Sheet/Tabs").Choose(tab);
        CheckScreen("Options");
    }
    Bean<IGameStatisticsView>().Open();
    CheckScreen("StatisticsScreen");
    Bean<IInfoView>().Open();
    CheckScreen("Info");
    Bean<ISkillView>().Open();
    CheckScreen("Skills");
    Bean<ICustomizationUIView>().Open();
    CheckWithoutToolbar("Character");
}

TEST_F(MenuScreensTest, TheMapHasRoomForWhatItTells)
{
    auto& map = Bean<IMapView>();
    map.Open();
    QuestRewardMapInfo quest;
    quest.name = "The long way home";
    quest.description =
        "Bring the old van over the bridge before the sun is up, and don't let them see you on the way.";
    quest.rewards.assign(3, {.icon = nullptr, .amount = 1500});
    map.ShowInfoPanel(quest);
    CheckScreen("Map");
    EXPECT_TRUE(Scenes::FindObject("Screens/Map/Safe/Info")->IsActive());
    PropertyMapInfo house;
    house.name = "Beach house";
    house.price = 250000;
    house.income = 12500;
    house.period = 1.5f;
    for (const bool isBought : {false, true})
    {
        house.isBought = isBought;
        map.ShowInfoPanel(house);
        CheckScreen("Map");
    }
}

TEST_F(MenuScreensTest, PopUpsHaveRoomForTheirWords)
{
    Bean<IWeaponProgressionTracker>().ForcedLevelUp(ModedRifle);
    Bean<IWeaponModsView>().Open(ModedRifle);
    CheckWithoutToolbar("WeaponMods");
    Bean<IMessageView>().OpenWithMessage("Can not save right now");
    CheckLayouts(world, Bean<ILocalizationManager>(), {"Dialogs/Message"});
    Bean<IMenuRewardView>().Open({{.amount = 1500}, {.amount = 2}, {.amount = 30}});
    CheckWithoutToolbar("Rewards");

    // Opens only when a reward waits.
    Scenes::FindObject("Screens/DailyReward")->SetActive(true);
    std::vector<DayRewards> days(7, {.rewards = {{.amount = 1500}}});
    days[3].rewards.push_back({.amount = 120});
    days[0].isAccepted = true;
    Bean<IDailyRewardView>().ShowWeekRewards(days, 1);
    CheckWithoutToolbar("DailyReward");
}

TEST_F(MenuScreensTest, TheBackButtonTakesTheRewardOfEachDay)
{
    Bean<ITutorialManager>().SkipTutorial();
    world.Run(3.5f); // the time service answers, and the menu offers the reward
    ASSERT_TRUE(Scenes::FindObject("Screens/DailyReward")->IsActive());
    const int before = Storage().GetItemCount("Currency/Money");
    Input::PressKey("Escape");
    world.RunFrame(0.02f);
    Input::ReleaseKey("Escape");
    EXPECT_FALSE(Scenes::FindObject("Screens/DailyReward")->IsActive());
    EXPECT_GT(Storage().GetItemCount("Currency/Money"), before);

    Storage().SetSkillPoints(1); // the reward of another day
    Bean<IMenuRewardView>().Close();
    EXPECT_TRUE(Scenes::FindObject("Screens/Main/Safe/Middle/Left/Skills/Badge/Disc")->IsActive());

    SimulatedClock::Start(DateTime::UtcNow() + TimeSpan::FromHours(24)); // in which the game was in the background
    World::SetApplicationPaused(false);
    world.Run(0.1f);
    SimulatedClock::Stop();
    EXPECT_TRUE(Scenes::FindObject("Screens/DailyReward")->IsActive());
}

TEST_F(MenuScreensTest, SkillsCostTheirPointsOnce)
{
    Storage().SetSkillPoints(3);
    Bean<ISkillView>().Open();
    At<TabGroup>("Screens/Skills/Safe/Sheet/Categories/Content").Choose(1);
    Tap("Screens/Skills/Safe/Sheet/Info/Buy");
    Tap("Screens/Skills/Safe/Sheet/Info/Buy"); // too quick to be meant
    EXPECT_EQ(Storage().GetItemCount("Stat/MaxHP/lvl1"), 1);
    EXPECT_EQ(Storage().SkillPoints(), 2);
    world.Run(0.5f);
    Tap("Screens/Skills/Safe/Sheet/Info/Buy");
    EXPECT_EQ(Storage().GetItemCount("Stat/MaxHP/lvl2"), 1);
    EXPECT_EQ(Storage().SkillPoints(), 0);
    world.Run(0.5f);
    Tap("Screens/Skills/Safe/Sheet/Info/Buy");
    EXPECT_EQ(Storage().GetItemCount("Stat/MaxHP/lvl3"), 0);
}

TEST_F(MenuScreensTest, ModificationsTakePointsAndGems)
{
    const std::string side = "Screens/WeaponMods/Panel/Side/";
    auto& tracker = Bean<IWeaponProgressionTracker>();
    const auto installed = [&] { return Bean<IWeaponModsManager>().GetInstaledModLevels(ModedRifle)[0][0]; };
    Storage().SetGems(60);
    Bean<IWeaponModsView>().Open(ModedRifle);
    Tap(side + "Upgrade"); // without a point
    EXPECT_EQ(installed(), 0);
    Tap(side + "Offers/Level");
    Tap(side + "Offers/Level"); // too quick to be meant
    EXPECT_EQ(tracker.CurrentLevel(ModedRifle), 1);
    EXPECT_EQ(Storage().Gems(), 30);
    Storage().SetGems(29);
    Bean<IWeaponModsUIController>().OnBuyLevelButtonPressed(); // too few gems
    EXPECT_EQ(tracker.CurrentLevel(ModedRifle), 1);

    world.Run(0.5f);
    Tap(side + "Upgrade");
    EXPECT_EQ(installed(), 1);
    EXPECT_EQ(tracker.FreeProgressionPoints(ModedRifle), 0);
    Storage().SetGems(30);
    Bean<IWeaponModsUIController>().OnBuyResetButtonPressed();
    EXPECT_EQ(installed(), 0);
    EXPECT_EQ(tracker.FreeProgressionPoints(ModedRifle), 1);
    EXPECT_EQ(Storage().Gems(), 0);
}

TEST_F(MenuScreensTest, OptionsShowWhatWasChosen)
{
    const std::string sheet = "Screens/Options/Safe/Sheet/";
    const auto isShown = [&](const char* part) { return Scenes::FindObject(sheet + part)->IsActive(); };
    Bean<IOptionsUIView>().Open();
    Tap(sheet + "Controls/Steering/Tabs/TankTab");
    EXPECT_TRUE(isShown("Controls/Steering/Tank"));
    EXPECT_FALSE(isShown("Controls/Steering/Car"));

    EXPECT_TRUE(isShown("Sound/On/Speaker"));
    At<Slider>(sheet + "Sound/On/Switch").SetValue(0.0f);
    EXPECT_FALSE(isShown("Sound/On/Speaker"));
}

TEST_F(MenuScreensTest, AnotherLanguageLeavesTheChosenQuality)
{
    auto& quality = Bean<IQualityManager>();
    const int chosen = quality.GetCurrentConfigIndex() == 0 ? 1 : 0;
    Bean<IOptionsUIView>().Open();
    At<Dropdown>("Screens/Options/Safe/Sheet/Game/Quality/Choice").SetValue(chosen);
    At<Dropdown>("Screens/Options/Safe/Sheet/Game/Language/Choice").SetValue(2);
    world.Run(0.5f);
    EXPECT_EQ(quality.GetCurrentConfigIndex(), chosen);
}
