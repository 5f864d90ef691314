#include "Common/RewardUI/RewardItem.h"
#include "Common/RewardUI/RewardItemView.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Interface/Text.h"
#include "Engine/Testing/Finger.h"
#include "Engine/Window/Screen.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/BrawlScore/IBrawlScoreManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/CommonGameUI/BaseTip.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/CommonGameUI/InGameMessage.h"
#include "Mission/CutsceneUI/ICutsceneUIController.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/RewardUI/IGameRewardView.h"
#include "Mission/TargetMark/ITargetMarkManager.h"
#include "Mission/TargetMark/TargetMarkInfo.h"
#include "Mission/TargetMark/TargetMarkObject.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class CommonGameUITest : public MissionTest
{
protected:
    ICommonGameUIController& Hud() { return Bean<ICommonGameUIController>(); }
    SceneObject& Element(const std::string& path) { return *Scenes::FindObject("Hud/Game/" + path); }

    // The words of the lines on the screen, in the order in which they came.
    std::vector<std::string> Feed()
    {
        std::vector<std::string> words;
        for (InGameMessage* line : Element("Safe/Centre/Feed").GetAllInChildren<InGameMessage>())
            words.push_back(line->Object().GetInChildren<Text>()->GetText());
        return words;
    }
};

using Words = std::vector<std::string>;

TEST_F(CommonGameUITest, MessagesComeOneAfterTheOtherAndTooManyAreDropped)
{
    for (int i = 0; i < 53; ++i)
        Hud().CreateInGameMessage(std::to_string(i), MessageType::Money, nullptr);
    world.Run(0.1f);
    EXPECT_EQ(Feed(), Words{"0"});
    world.Run(0.45f);
    EXPECT_EQ(Feed(), (Words{"0", "1"}));
    world.Run(1.0f);
    EXPECT_EQ(Feed(), (Words{"2", "3"}));
    world.Run(21.0f);
    EXPECT_EQ(Feed(), (Words{"48", "49", "50"})); // 51 may wait
    world.Run(2.0f);
    EXPECT_EQ(Feed(), Words{});
}

TEST_F(CommonGameUITest, IconsOfRewardsFlyFromTheirRows)
{
    Bean<IGameRewardView>().Open({{.amount = 1}, {.amount = 2}, {.amount = 3}});
    world.RunFrame(0.02f);
    std::vector<Vector3> rows, icons;
    for (const RewardItemView* row : Scenes::FindObject("Hud/Rewards")->GetAllInChildren<RewardItemView>())
        rows.push_back(row->Object().Position());
    for (const auto& child : Scenes::FindObject("Hud/Game")->Children())
        if (child->Name() == "FlyingReward(Clone)")
            icons.push_back(child->Position());
    EXPECT_EQ(rows.size(), 3u);
    EXPECT_EQ(icons, rows);
}

TEST_F(CommonGameUITest, BarsFollowThePlayer)
{
    const Slider& health = *Element("Safe/Vitals/Rows/Health/Bar").Get<Slider>();
    const Slider& armour = *Element("Safe/Vitals/Rows/Armour/Bar").Get<Slider>();
    EXPECT_EQ(health.Max(), Player().GetPlayerMaxHP());
    EXPECT_EQ(health.Value(), Player().GetPlayerHP());
    Player().AddArmor(30.0f);
    EXPECT_EQ(armour.Value(), 30.0f);
    Player().CallDie();
    EXPECT_EQ(health.Value(), 0.0f);
}

TEST_F(CommonGameUITest, ThingsAreUsedAsOftenAsTheirButtonIsPressed)
{
    auto& storage = Bean<IStorageManager>();
    storage.SetItemCount("Item/Armor", 2);
    for (int left : {1, 0})
    {
        Player().AddArmor(-Player().GetPlayerArmor());
        Finger::Hold(world, "Hud/Game/Safe/Items/Armour", 0.1f);
        EXPECT_EQ(storage.GetItemCount("Item/Armor"), left);
    }
}

TEST_F(CommonGameUITest, MarkersAtTheEdgeCoverNeitherOneAnotherNorControls)
{
    Screen::SetSize(1280, 720);
    for (int i = 0; i < 4; ++i)
        Bean<ITargetMarkManager>().SetTarget(TargetMarkType::Quest, -10 - i, {300.0f, 0.0f, 20.0f});
    world.Run(0.1f);
    std::vector<Vector3> places;
    for (const TargetMarkObject* mark : Scenes::FindObject("Hud/Game/Marks")->GetAllInChildren<TargetMarkObject>())
        places.push_back(mark->Object().Position());
    ASSERT_EQ(places.size(), 3u); // no more are shown
    const Vector2 weapon = Finger::MiddleOf("Hud/Game/Safe/Weapon");
    for (size_t i = 0; i < places.size(); ++i)
    {
        EXPECT_GT(Distance({places[i].x, places[i].y}, weapon), 60.0f);
        for (size_t k = 0; k < i; ++k)
            EXPECT_GT(Distance(places[i], places[k]), 60.0f);
    }
}

TEST_F(CommonGameUITest, AMarkerInViewStaysOverWhatItMarks)
{
    Screen::SetSize(1280, 720);
    const auto& camera = Bean<ICameraManager>();
    const Vector3 behindButtons =
        camera.GetGameCameraPosition() + camera.GetGameCameraRotation() * Vector3(12.0f, -5.0f, 20.0f);
    Bean<ITargetMarkManager>().SetTarget(TargetMarkType::Quest, -10, behindButtons);
    world.Run(0.1f);
    const Vector3 mark = Element("Marks").GetAllInChildren<TargetMarkObject>().back()->Object().Position();
    EXPECT_NEAR(mark.x, camera.WorldToScreenPoint(behindButtons).x, 15.0f);
}

TEST_F(CommonGameUITest, MarkersStayOverTheirTargetsWhileTheViewTurns)
{
    Screen::SetSize(1280, 720);
    const auto& camera = Bean<ICameraManager>();
    auto& marks = Bean<ITargetMarkManager>();
    for (const float turn : {0.01f, -0.01f})
    {
        const Vector3 target = camera.GetGameCameraPosition() + camera.GetGameCameraForward() * 20.0f;
        Hold(InputType::Horizontal, turn);
        float way = 0.0f;
        for (int i = 0; i < 6; ++i)
        {
            marks.UpdateSetDefaultTargetPoint(target);
            marks.SetTarget(TargetMarkType::Quest, -10, target);
            const float before = camera.WorldToScreenPoint(target).x;
            world.RunFrame(1.0f / 30.0f);
            const float seen = camera.WorldToScreenPoint(target).x;
            way += std::abs(seen - before);
            const auto shown = Element("Marks").GetAllInChildren<TargetMarkObject>(); // the next quest's, too
            EXPECT_NEAR(shown.front()->Object().Position().x, seen, 0.1f);
            EXPECT_NEAR(shown.back()->Object().Position().x, seen, 0.1f);
        }
        EXPECT_GT(way, 50.0f); // pixels
    }
}

TEST_F(CommonGameUITest, StarsBlinkBehindAMenuAsBefore)
{
    const auto blinks = [this](const char* star)
    { return Element(std::string("Safe/Vitals/Rows/Wanted/") + star).Get<Animator>()->GetBool(AnimatorHash("Blink")); };
    MakeWanted(1);
    Player().TeleportPlayer({200, 0, 0}, {}, true); // where nobody searches
    world.Run(0.5f);
    EXPECT_TRUE(blinks("1"));
    GlobalContext::Instance().GetBean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    world.Run(0.5f);
    GlobalContext::Instance().GetBean<ICanvasManager>().OpenSceneView();
    world.Run(0.5f);
    EXPECT_TRUE(blinks("1"));
    Bean<IPoliceManager>().ChangeCriminalPoints(200);
    world.Run(0.1f);
    EXPECT_TRUE(blinks("2")) << "a star that came since then";
}

TEST_F(CommonGameUITest, ANewBrawlHasNoTitleYet)
{
    auto& brawl = Bean<IBrawlScoreManager>();
    const Text& title = *Element("Safe/Brawl/Title").Get<Text>();
    brawl.OnBrawlAction(BrawlActionTypes::PoliceHelicopter);
    EXPECT_NE(title.GetText(), "");
    brawl.StopBrawl();
    brawl.OnBrawlAction(BrawlActionTypes::PeacefulNPC);
    EXPECT_EQ(title.GetText(), "");
}

TEST_F(CommonGameUITest, EndlessAmmunitionLooksEndless)
{
    auto& inventory = Bean<IInventoryManager>();
    auto& storage = Bean<IStorageManager>();
    const Text& ammo = *Element("Safe/Weapon/InHand/Rounds/Count").Get<Text>();
    while (!ammo.IsActiveAndEnabled()) // a blade needs none
        inventory.SwitchWeapon(true);
    const std::string before = ammo.GetText();
    inventory.SetInfinityAmmo(true);
    EXPECT_EQ(ammo.GetText(), "999/999");
    storage.ChangeItemCount("Ammo/9mm", 5); // found on the way
    EXPECT_EQ(ammo.GetText(), "999/999");
    storage.ChangeItemCount("Ammo/9mm", -5);
    inventory.SetInfinityAmmo(false);
    EXPECT_EQ(ammo.GetText(), before);
}

TEST_F(CommonGameUITest, AnOfferEndsWhenItIsAcceptedOrLate)
{
    static int accepted;
    accepted = 0;
    const OfferToPlayer offer{[] { ++accepted; }, nullptr, "YES", 2.0f};
    EXPECT_TRUE(Hud().DoOfferToPlayer(offer));
    EXPECT_FALSE(Hud().DoOfferToPlayer(offer));
    EXPECT_TRUE(Element("Safe/Notices/Offer").IsActive());
    Hud().AcceptOffer();
    Hud().AcceptOffer();
    EXPECT_EQ(accepted, 1);

    EXPECT_TRUE(Hud().DoOfferToPlayer(offer));
    world.Run(1.5f);
    Hud().DoOfferToPlayer(offer);
    world.Run(1.5f);
    EXPECT_TRUE(Element("Safe/Notices/Offer").IsActive()) << "it was made again";
    Hud().DoOfferToPlayer({nullptr, nullptr, "NO", 2.0f});
    world.Run(0.6f);
    EXPECT_FALSE(Element("Safe/Notices/Offer").IsActive());
    EXPECT_EQ(accepted, 1);
}

TEST_F(CommonGameUITest, AnOfferWaitsAMomentAfterADialog)
{
    struct : Tracked
    {
    } dialog;
    const SceneObject& offer = Element("Safe/Notices/Offer");
    world.Run(1.0f);
    Hud().DoOfferToPlayer({nullptr, nullptr, "YES", 9.0f});
    world.RunFrame(0.02f);
    EXPECT_TRUE(offer.IsActiveInHierarchy()) << "nobody spoke";
    Bean<ICommonGameView>().Hide(dialog);
    world.Run(3.0f);
    Bean<ICommonGameView>().Unhide(dialog);
    for (int i = 0; i < 6; ++i, world.Run(0.15f)) // presses too many
        EXPECT_FALSE(offer.IsActiveInHierarchy());
    world.Run(0.4f);
    EXPECT_TRUE(offer.IsActiveInHierarchy());
}

TEST_F(CommonGameUITest, AFingerThatIsTakenAwayHasTappedNothing)
{
    auto& inventory = Bean<IInventoryManager>();
    while (!Element("Safe/Weapon/InHand/Rounds/Count").IsActiveInHierarchy()) // a blade needs none
        inventory.SwitchWeapon(true);
    Bean<IStorageManager>().SetItemCount("Ammo/9mm", 40);
    inventory.DecreaseAmmo();
    for (const bool isLost : {true, false})
    {
        const auto tap = [&](const char* path)
        {
            Input::Press(0, Finger::MiddleOf(path));
            world.RunFrame(0.02f);
            isLost ? Input::Lose(0) : Input::Release(0);
            world.Run(0.1f);
        };
        tap("Hud/OnFoot/Look");
        tap("Hud/OnFoot/Look");
        EXPECT_NE(inventory.WeaponIsReloading(), isLost);
        world.Run(5.0f);
        tap("Hud/Game/Safe/Weapon");
        EXPECT_NE(Scenes::FindObject("Hud/WeaponSelector")->IsActive(), isLost);
    }
}

TEST_F(CommonGameUITest, CountdownsAreWrittenInTwoDigits)
{
    auto& view = Bean<ICommonGameView>();
    const Text& time = *Element("Safe/Centre/Timer/Time").Get<Text>();
    for (const auto& [seconds, words] : {std::pair(3725.4f, "02:05"), {-3.0f, "00:00"}, {59.9f, "00:59"}})
    {
        view.SetQuestTimer(seconds);
        EXPECT_EQ(time.GetText(), words);
    }
    Hud().SetQuestZoneTimer(0.0f);
    EXPECT_TRUE(Element("Safe/Centre/Zone").IsActive());
    EXPECT_EQ(Element("Safe/Centre/Zone/Time").Get<Text>()->GetText(), "00");
    Hud().SetQuestZoneTimer(-1.0f);
    EXPECT_FALSE(Element("Safe/Centre/Zone").IsActive());
}

TEST_F(CommonGameUITest, TheControlsFollowTheMode)
{
    auto& view = Bean<IDefaultView>();
    const SceneObject& sprint = *Scenes::FindObject("Hud/OnFoot/Safe/Sprint");
    const SceneObject& walking = *Scenes::FindObject("Hud/OnFoot/Safe/Walking");
    EXPECT_TRUE(walking.IsActive());
    view.ChangeRightControlPanel(RightControllPanelType::Parachute);
    EXPECT_FALSE(walking.IsActive());
    EXPECT_FALSE(sprint.IsActive());
    view.ChangeRightControlPanel(RightControllPanelType::Walking);
    EXPECT_TRUE(walking.IsActive());
    EXPECT_TRUE(sprint.IsActive());
}

TEST_F(CommonGameUITest, TheFrameComesBackWithTheLastThatHidIt)
{
    const auto& frame = Bean<ICommonGameView>();
    const auto isSeen = [&] { return frame.IsActive() && frame.GetSceneObject().IsActiveInHierarchy(); };
    auto& hud = Hud();
    auto& cutscene = Bean<ICutsceneUIController>();
    SceneObject &film = SceneObject::Create("Film"), &nextFilm = SceneObject::Create("NextFilm");
    cutscene.HideUi(film);
    hud.CloseView(); // as for a photo
    Bean<IGameRewardView>().Open({{.amount = 1}});
    world.Run(0.1f);
    Bean<IGameRewardView>().Close();
    world.Run(0.1f);
    EXPECT_FALSE(isSeen());
    cutscene.HideUi(nextFilm);
    cutscene.UnHideUi(film);
    hud.OpenView();
    EXPECT_FALSE(isSeen());
    cutscene.UnHideUi(nextFilm);
    EXPECT_TRUE(isSeen());
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    EXPECT_FALSE(isSeen());
    Bean<ICanvasManager>().OpenSceneView();
    EXPECT_TRUE(isSeen());
}

TEST_F(CommonGameUITest, OfTwoFilmsEachIsSkippedForItself)
{
    auto& cutscene = Bean<ICutsceneUIController>();
    SceneObject &film = SceneObject::Create("Film"), &nextFilm = SceneObject::Create("NextFilm");
    cutscene.HideUi(film);
    cutscene.HideUi(nextFilm);
    std::string skipped;
    cutscene.ActivateSkipButton([&] { skipped += "first "; });
    cutscene.UnHideUi(film);
    cutscene.ActivateSkipButton([&] { skipped += "next"; });
    Finger::Hold(world, "Hud/Cutscene/Safe/Skip", 0.1f);
    EXPECT_EQ(skipped, "next");
    cutscene.UnHideUi(nextFilm);
    EXPECT_TRUE(Bean<IDefaultView>().IsActive());
}

TEST_F(CommonGameUITest, AFilmThatBeginsAsTheMenuOpensGivesTheControlsBack)
{
    auto& cutscene = Bean<ICutsceneUIController>();
    SceneObject& film = SceneObject::Create("Film");
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    cutscene.HideUi(film);
    world.Run(0.1f);
    Bean<ICanvasManager>().OpenSceneView();
    world.Run(0.1f);
    EXPECT_FALSE(Bean<IDefaultView>().IsActive());
    cutscene.UnHideUi(film);
    EXPECT_TRUE(Bean<IDefaultView>().IsActive());
}

TEST_F(CommonGameUITest, TheMenuLeavesAHiddenFrameHidden)
{
    const auto visitMenu = [&]
    {
        Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
        Bean<ICanvasManager>().OpenSceneView();
    };
    visitMenu();
    EXPECT_TRUE(Bean<ICommonGameView>().IsActive());
    Player().CallDie();
    visitMenu();
    EXPECT_FALSE(Bean<ICommonGameView>().IsActive());
    RunUntil([&] { return Player().IsAlive(); });
    EXPECT_TRUE(Bean<ICommonGameView>().IsActive());
}
}
