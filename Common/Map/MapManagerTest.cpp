#include "Common/Map/MapCanvas.h"
#include "Common/Map/MapIcon.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Testing/Finger.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class MapManagerTest : public MissionTest
{
protected:
    MapManagerTest() : camera(*Scenes::FindObject("Services/Map/Camera")->Get<Camera>()) {}

    IMapManager& Map() { return Bean<IMapManager>(); }

    // The marks that are seen, by the files of their pictures.
    int Count(std::string_view picture)
    {
        int count = 0;
        for (const MapIcon* icon : Scenes::FindObject("Services/Map")->GetAllInChildren<MapIcon>())
            count += Shows(*icon, picture);
        return count;
    }

    static bool Shows(const MapIcon& icon, std::string_view picture)
    {
        const Sprite* sprite = icon.Renderer().GetSprite();
        return sprite && sprite->FileName().find(picture) != std::string::npos;
    }

    const Camera& camera;
};

TEST_F(MapManagerTest, MarksStayAsLongAsTheyAreSetAgain)
{
    for (int i = 0; i < 5; ++i)
    {
        Map().SetMapIcon(7000, MapIconType::QuestTarget, {10, 0, 10}, {});
        world.Run(0.3f);
        EXPECT_EQ(Count("QuestTarget"), 1);
    }
    world.Run(0.3f);
    EXPECT_EQ(Count("QuestTarget"), 0);
}

TEST_F(MapManagerTest, TypesHiddenTwiceMustBeShownTwice)
{
    const std::vector<MapIconType> players{MapIconType::PlayerIcon};
    Map().HideIcons(players);
    Map().HideIcons(players);
    Map().ShowIcons(players);
    world.Run(0.1f);
    EXPECT_EQ(Count("PlayerIcon"), 0);
    for (const auto& [needed, count] : {std::pair(MapIconType::PlayerIcon, 1), {MapIconType::None, 0}})
    {
        Map().SetNeededIcons(needed);
        world.Run(0.1f);
        EXPECT_EQ(Count("PlayerIcon"), count);
    }
    Map().ShowIcons(players);
    world.Run(0.1f);
    EXPECT_EQ(Count("PlayerIcon"), 1);
}

TEST_F(MapManagerTest, ThePlayersOwnMarkGoesWhenItIsReached)
{
    Map().SetMapIcon(-2, MapIconType::UserMark, {0, 0, 300}, {});
    world.Run(2.0f);
    EXPECT_EQ(Count("UserMark"), 1);
    Player().TeleportPlayer({0, 0, 210}, {}, true);
    world.Run(0.1f);
    EXPECT_EQ(Count("UserMark"), 0);
}

TEST_F(MapManagerTest, ThePlayersOwnMarkStaysInItsLocation)
{
    Map().SetMapIcon(-2, MapIconType::UserMark, {0, 0, 300}, {});
    GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode("Tutorial");
    world.Run(12.0f);
    EXPECT_EQ(Count("UserMark"), 0);
}

TEST_F(MapManagerTest, AClickFindsTheMarkBelowIt)
{
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Map); // from straight above
    world.Run(0.1f);
    Map().SetUserMark({0.3f, 0.8f});
    world.Run(0.1f);
    MapIconType type = MapIconType::None;
    int id = 0;
    EXPECT_TRUE(Map().GetPressedMark({0.31f, 0.79f, 0.0f}, type, id));
    EXPECT_EQ(type, MapIconType::UserMark);
    EXPECT_FALSE(Map().GetPressedMark({0.4f, 0.8f, 0.0f}, type, id));
    EXPECT_EQ(id, -1);
    EXPECT_FALSE(Map().GetPressedMark({0.5f, 0.5f, 0.0f}, type, id)); // the player cannot be selected
}

TEST_F(MapManagerTest, IconsDontLieOnEachOther)
{
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Map);
    const Vector3 crossing{700, 0, 700};
    Map().SetMapIcon(7001, MapIconType::QuestLine1, crossing, {});
    Map().SetMapIcon(7002, MapIconType::QuestLine2, crossing, {});
    Map().SetMapIcon(7003, MapIconType::QuestLine3, crossing + Vector3(3, 0, 1), {});
    world.Run(0.1f);
    std::vector<Vector3> places;
    for (const MapIcon* icon : Scenes::FindObject("Services/Map")->GetAllInChildren<MapIcon>())
        if (Distance(icon->Object().Position().Flat(), crossing) < 60.0f)
            places.push_back(icon->Object().Position());
    ASSERT_EQ(places.size(), 3u);
    for (int i = 0; i < 3; ++i)
        EXPECT_GT(Distance(places[i], places[(i + 1) % 3]), 25.0f);
}

TEST_F(MapManagerTest, ACrowdOfCirclesHidesNeitherTheMapNorItsMarks)
{
    for (int i = 0; i < 10; ++i)
        Map().SetMapIconCircle(7100 + i, {3.0f * static_cast<float>(i), 0, 0}, 40.0f, {0, 0, 1, 0.3f});
    Map().SetMapIcon(7000, MapIconType::QuestTarget, {5, 0, 5}, {});
    world.Run(0.05f);
    ASSERT_EQ(Count("Disc"), 10);
    float clearness = 1.0f;
    for (const MapIcon* icon : Scenes::FindObject("Services/Map")->GetAllInChildren<MapIcon>())
    {
        const Material* material = icon->Renderer().SharedMaterial();
        const bool isCircle = Shows(*icon, "Disc");
        EXPECT_EQ(material && material->Order() > 0, !isCircle) << "marks come after circles";
        clearness *= isCircle ? 1.0f - icon->Renderer().GetColour().a : 1.0f;
    }
    EXPECT_NEAR(clearness, 0.7f, 0.001f);
}

TEST_F(MapManagerTest, TheWheelAndTheButtonsZoom)
{
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Map);
    world.Run(0.1f);
    const float range = camera.OrthographicSize();
    Input::TurnWheel(-2.0f);
    world.Run(0.5f);
    EXPECT_NEAR(camera.OrthographicSize(), range + 300.0f, 1.0f);

    Finger::Hold(world, "Screens/Map/Safe/Closer", 0.16f);
    EXPECT_LT(camera.OrthographicSize(), range + 150.0f);
    EXPECT_GT(camera.OrthographicSize(), range);
}

TEST_F(MapManagerTest, TheMapIsFilmedOnlyWhileItIsSeen)
{
    EXPECT_TRUE(camera.IsActiveAndEnabled());
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    world.Run(0.1f);
    EXPECT_FALSE(camera.IsActiveAndEnabled());
    Bean<ICanvasManager>().OpenSceneView();
    world.Run(0.1f);
    EXPECT_TRUE(camera.IsActiveAndEnabled());
}

TEST_F(MapManagerTest, MarksFarAwayStickToTheEdge)
{
    for (const Vector3& place : {Vector3{0, 0, 800}, {700, 0, -20}, {-5, 0, -900}})
    {
        Map().SetMapIcon(7000, MapIconType::QuestTarget, place, {});
        world.Run(0.05f);
        EXPECT_EQ(Count("QuestTarget"), 1);
        for (const MapIcon* icon : Scenes::FindObject("Services/Map")->GetAllInChildren<MapIcon>())
        {
            if (!Shows(*icon, "QuestTarget"))
                continue;
            const Vector3 seen = camera.WorldToViewport(icon->Object().Position());
            EXPECT_NEAR(Distance(Vector2{seen.x, seen.y}, Vector2{0.5f, 0.5f}), 0.45f, 0.01f);
        }
    }
}
}
