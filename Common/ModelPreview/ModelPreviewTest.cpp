#include "Bindero/Core/GlobalContext.h"
#include "Common/ModelPreview/IModelPreviewManager.h"
#include "Common/ShopPreviewManager/IShopPreviewManager.h"
#include "Common/ShopPreviewManager/PreviewPoints.h"
#include "Common/ShopPreviewManager/ShopMannequin.h"
#include "Engine/Data/Templates.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Testing/WorldTest.h"
#include "Global/Achievements/UI/IAchievementsView.h"
#include "Global/MainUIPanel/IMainUIView.h"

namespace
{
// A model before a canvas that stands in front of the menu's camera.
class ModelPreviewTest : public WorldTest
{
protected:
    ModelPreviewTest()
    {
        std::string menu = ContentFiles::Read("Scenes/Menu");
        const auto insert = [&menu](std::string_view before, std::string_view text)
        { menu.insert(menu.find(before), text); };
        insert(R"({"class": "ShopModelPreviewManager")",
               R"({"class": "ModelPreviewManager", "modelPreviewInfo": "/Shop/Turning", "containerTemplate": "/Shop/Turntable"},)");
        insert(R"({"name": "Loading")",
               R"({"name": "Glass", "Canvas": {"mode": "Camera", "camera": "Stage/Camera"}, "children": [
                   {"name": "Place", "Rect": {"size": [400, 400], "position": [300, 100]}}]},)");
        ContentFiles::Define("Scenes/Menu", menu);
        world.LoadScene("Menu");
        world.Run(0.2f);
        for (auto* manager : GlobalContext::Instance().GetBeans<IModelPreviewManager>())
            if (!dynamic_cast<IShopModelPreviewManager*>(manager))
                preview = manager;
    }

    static ::Camera& Camera() { return *Scenes::FindObject("Stage/Camera")->Get<::Camera>(); }

    // From the camera to the middle of the model.
    Vector3 Seen() const
    {
        return Camera().WorldToViewport(preview->GetTargetModel()->Position() + Vector3{0.0f, 0.9f, 0.0f});
    }

    IModelPreviewManager* preview = nullptr;
};
}

TEST_F(ModelPreviewTest, AModelStandsInItsPlaceAndGrowsWithIt)
{
    LayoutRect& place = *Scenes::FindObject("Glass/Place")->Get<LayoutRect>();
    const SceneObject& model = Templates::Get("Shop/Mannequin");
    preview->StartShow(nullptr, &place);
    EXPECT_FALSE(preview->GetTargetModel());
    preview->StartShow(&model, &place);
    world.RunFrame(0.02f);
    const Vector3 wanted = Camera().WorldToViewport(place.Object().Position());
    const Vector3 small = Seen();
    EXPECT_NEAR(small.x, wanted.x, 0.01f);
    EXPECT_NEAR(small.y, wanted.y, 0.01f);

    place.SetSize({800, 800});
    world.RunFrame(0.02f);
    EXPECT_NEAR(Seen().z, small.z / 2.0f, 0.05f);
    preview->StopShow();
    world.RunFrame(0.02f);
    EXPECT_FALSE(preview->GetTargetModel());
}

TEST_F(ModelPreviewTest, AScreenWithoutAFigureShowsNoneAndNoShadeOfOne)
{
    auto& context = GlobalContext::Instance();
    const auto isFigureShown = [&] { return context.FindBean<IShopPreviewManager>()->GetTargetModel() != nullptr; };
    const SceneObject& stage = Scenes::FindComponents<PreviewPoints>(true).front()->Object(); // with the shade
    context.FindBean<IMainUIView>()->Open();
    world.RunFrame(0.02f);
    EXPECT_TRUE(isFigureShown() && stage.IsActive());
    context.FindBean<IAchievementsView>()->Open();
    world.RunFrame(0.02f);
    EXPECT_FALSE(isFigureShown() || stage.IsActive());
}
