// Shows every screen of the menu during a mission, one after the other, in several languages.

#include "Bindero/Core/GlobalContext.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Common/WeaponModifications/IWeaponModsView.h"
#include "Demos/Bean.h"
#include "Engine/Interface/TabGroup.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Map/IMapUIController.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Storage/IStorageManager.h"

#include <fmt/format.h>

namespace
{
// Takes a picture of each.
class MenuGallery final : public Component
{
public:
    struct Stop
    {
        std::string screen; // below "Screens"
        std::string tabs;   // a group of tabs in it
        int tab = 0;
        ShopCategory category = ShopCategory::None;
        std::string item;         // of the shop, or a weapon to be modified
        std::vector<Vector2> tap; // places on the map, as parts of its picture

        void Describe(Fields& fields)
        {
            fields("screen", screen)("tabs", tabs)("tab", tab)("category", category)("item", item)("tap", tap);
        }
    };

    void Describe(Fields& fields) override { fields("languages", languages)("stops", stops); }

    void Created() override
    {
        Scenes::Keep(Object());
        Scenes::Load("Start");
    }

    void Frame() override
    {
        if (!GlobalContext::Exists() || !GlobalContext::Instance().FindBean<ICanvasManager>())
            return;
        wait -= Time::UnscaledDelta();
        if (wait > 0.0f || next == languages.size() * stops.size())
            return;
        if (!Bean<ILoadSceneManager>().IsAnyMissionSceneLoaded())
        {
            wait = 4.0f;
            return Bean<ICanvasManager>().OpenSceneView();
        }
        if (!isShown)
            Show(stops[next % stops.size()]);
        else
            Photograph();
        isShown = !isShown;
    }

private:
    // The mission has panels of its own.
    static IPanelManager& MenuPanels() { return GlobalContext::Instance().GetBean<IPanelManager>(); }

    void Show(const Stop& stop)
    {
        wait = 0.7f;
        if (next % stops.size() == 0)
        {
            Bean<ILocalizationManager>().ChangeLanguage(languages[next / stops.size()]);
            Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
            Bean<IAdsManager>().MakeAdsFree(); // one would cover the screens
            Bean<IStorageManager>().SetMoney(12500);
            Bean<IStorageManager>().SetGems(340);
            Bean<IStorageManager>().SetSkillPoints(4);
        }
        MenuPanels().CloseOpenedPopup();
        Bean<ICanvasManager>().OpenView(GlobalView::Menu);
        SceneObject& screen = *Scenes::FindObject("Screens/" + stop.screen);
        if (auto* mods = screen.Get<IWeaponModsView>())
            mods->Open(stop.item);
        else
            screen.Get<IView>()->Open();
        if (!stop.tabs.empty())
            screen.Find(stop.tabs)->Get<TabGroup>()->Choose(stop.tab);
        if (stop.category != ShopCategory::None)
            Bean<IShopUIController>().OnCategorySelect(stop.category);
        if (stop.category != ShopCategory::None && !stop.item.empty())
            Bean<IShopUIController>().OnItemSelect(stop.item);
        for (const Vector2& place : stop.tap)
            Bean<IMapUIController>().OnMapClicked(place);
    }

    void Photograph()
    {
        const Stop& stop = stops[next % stops.size()];
        Picture::SaveScreenshot(fmt::format(".build/screenshots/Gallery-{}-{:02}{}.png",
                                            ::ToText(languages[next / stops.size()]), next % stops.size(),
                                            stop.screen));
        const IView* popup = MenuPanels().GetOpenedPopUp();
        const IView* uppermost = popup ? popup : MenuPanels().GetCurrentOpenedContentView();
        if (uppermost == Scenes::FindObject("Screens/" + stop.screen)->Get<IView>())
            Log::Info("{} is shown in {}", stop.screen,
                      ::ToText(Bean<ILocalizationManager>().GetCurrentLanguageType()));
        else
            Log::Error("{} isn't to be seen in {}", stop.screen, ::ToText(languages[next / stops.size()]));
        ++next; // the picture shows the end of this frame
        wait = 0.1f;
    }

    std::vector<LanguageType> languages;
    std::vector<Stop> stops;

    size_t next = 0;
    bool isShown = false;
    float wait = 5.0f;
};
const ComponentClass<MenuGallery> componentClass{"MenuGallery"};
}
