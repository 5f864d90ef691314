#include "Common/PanelManager/IVehicleView.h"
#include "Engine/Testing/LayoutCheck.h"
#include "Engine/Window/Screen.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/ATMHackingUI/IATMHackingUIController.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/CutsceneUI/ICutsceneView.h"
#include "Mission/Dialog/CompleteDialog.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/Testing/MissionTest.h"

#include <set>

namespace
{
// All that can be on the screen during a mission, in all languages, on a phone held both ways and on a tablet.
class HudLayoutTest : public MissionTest
{
protected:
    static constexpr Vector2 Screens[] = {{2400, 1080}, {720, 1280}, {1024, 768}};

    void CheckEverywhere()
    {
        std::set<std::string> faults;
        auto& localization = Bean<ILocalizationManager>();
        for (LanguageType language : localization.GetAvaibleLanguages())
        {
            localization.ChangeLanguage(language);
            for (Vector2 size : Screens)
            {
                Screen::SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
                world.RunFrame(0.02f);
                world.RunFrame(0.02f);
                for (const std::string& fault : LayoutCheck::FaultsOf(*Scenes::FindObject("Hud"), size))
                    faults.insert(fmt::format("{} x {}: {}", size.x, size.y, fault));
            }
        }
        for (const std::string& fault : faults)
            ADD_FAILURE() << fault;
    }

    static void ShowAll(const std::string& path)
    {
        for (const auto& child : Scenes::FindObject(path)->Children())
            child->SetActive(true);
    }
};

TEST_F(HudLayoutTest, AllPanelsHaveTheirPlace)
{
    for (const char* path : {"Hud/Game/Safe", "Hud/Game/Safe/Centre", "Hud/Game/Safe/Notices", "Hud/Game/Safe/Help",
                             "Hud/Game/Safe/Vitals/Rows/Wanted", "Hud/OnFoot/Safe/Near"})
        ShowAll(path);
    for (const char* path : {"Hud/OnFoot/Safe/Swimming", "Hud/OnFoot/Safe/Flying", "Hud/OnFoot/Safe/Gliding"})
        Scenes::FindObject(path)->SetActive(false);
    Bean<ICommonGameView>().OpenPhonePanel(nullptr, "");
    Bean<ICommonGameUIController>().ShowBrawlMessage("9999");
    CheckEverywhere();
}

TEST_F(HudLayoutTest, EachVehicleAndModeHasRoomForItsControls)
{
    ShowAll("Hud/Game/Safe/Help");
    Bean<ICommonGameUIController>().ShowBrawlMessage("9999");
    Scenes::FindObject("Hud/CashMachine/Safe/Area")->SetActive(false); // has a path only while it is played
    Bean<ISlotsManager>().UnequipItem("Kick"); // the player stays on foot, and would have its button everywhere
    CompleteDialog dialog;
    dialog.replics = {{.speakerNameKey = "Drone", .replicaKey = "Hint1"}};
    for (IView* view : SceneContext::Instance().GetBeans<IView>())
    {
        if (view->GetViewType() != ViewType::Content || view->GetSceneObject().Root().Name() != "Hud" ||
            dynamic_cast<ICutsceneView*>(view)) // is closed at once without a film
            continue;
        if (auto* dialogView = dynamic_cast<IDialogView*>(view))
            dialogView->OpenWithDialog(dialog, nullptr);
        else
            view->Open();
        auto* vehicle = dynamic_cast<IVehicleView*>(view);
        Scenes::FindObject("Hud/Game/Safe/Ability1")->SetActive(!vehicle); // nobody uses abilities at the wheel
        if (vehicle)
        {
            vehicle->CrossHairToggle(true);
            vehicle->MainShootButtonToggle(true);
            vehicle->SecondShootButtonToggle(true);
        }
        const bool isAlone = dynamic_cast<IATMHackingView*>(view);
        if (isAlone)
            Scenes::FindObject("Hud/Game")->SetActive(false);
        CheckEverywhere();
        EXPECT_TRUE(view->GetSceneObject().IsActiveInHierarchy()) << view->GetSceneObject().Name();
        view->Close();
        if (isAlone)
            Scenes::FindObject("Hud/Game")->SetActive(true);
    }
}
}
