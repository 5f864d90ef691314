// What happens in the demo "Menus" besides what the player does.

#include "Common/WeaponModifications/IWeaponModsView.h"
#include "Common/WeaponModifications/IWeaponProgressionTracker.h"
#include "Demos/Bean.h"
#include "Demos/NewPlayer.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Testing/TestServer.h"
#include "Engine/Time/Time.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Performance/IQualityManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/UIWeaponTestOfferPanel/IWeaponTestOfferPanelView.h"

#include <optional>

namespace
{
// Starts the game with a time service of its own, gives the player something to spend, and tells what the player has.
class MenuTour final : public Component
{
public:
    struct Act
    {
        float at = 0.0f; // seconds of real time since the start
        LanguageType language = LanguageType::None;
        std::string item;
        int count = 0;
        std::string offer;    // a weapon that the player may keep
        std::string practise; // a weapon that the player becomes good with
        ShopCategory category = ShopCategory::None;
        std::string wanted; // is selected in that category of the shop
        bool tell = false;
        std::vector<std::string> tellItems;

        void Describe(Fields& fields)
        {
            fields("at", at)("language", language)("item", item)("count", count);
            fields("offer", offer)("practise", practise)("category", category)("wanted", wanted);
            fields("tell", tell)("tellItems", tellItems);
        }
    };

    void Describe(Fields& fields) override { fields("acts", acts)("day", day); }

    void Created() override
    {
        constexpr int64_t firstDay = 1'906'545'660'000; // right after the run before
        constexpr int64_t dayLength = 86'400'000;
        timeServer.emplace([time = firstDay + day * dayLength](const std::string&)
                           { return Answer("200 OK", R"({"message": )" + std::to_string(time) + "}"); });
        ContentFiles::Define("Config/TimeService", R"({"address": ")" + timeServer->url + R"("})");
        ContentFiles::Define("Config/RemoteConfig", R"({"TimeServiceAccessToken": "demo"})");
        Scenes::Keep(Object());
        LeaveOutTutorial();
        Scenes::Load("Start");
    }

    void Frame() override
    {
        for (; next < acts.size() && Time::UnscaledNow() >= acts[next].at; ++next)
            Play(acts[next]);
    }

private:
    static void Play(const Act& act)
    {
        if (act.language != LanguageType::None)
            Bean<ILocalizationManager>().ChangeLanguage(act.language);
        if (!act.item.empty())
            Bean<IStorageManager>().ChangeItemCount(act.item, act.count);
        if (!act.offer.empty())
            Bean<IWeaponTestOfferPanelView>().Open({act.offer, 0.25f});
        if (!act.practise.empty())
            for (int i = 0; i < 7; ++i)
                Bean<IWeaponProgressionTracker>().ForcedLevelUp(act.practise);
        if (!act.practise.empty())
            Bean<IWeaponModsView>().Open(act.practise);
        if (!act.wanted.empty())
        {
            Bean<IShopUIController>().OnCategorySelect(act.category);
            Bean<IShopUIController>().OnItemSelect(act.wanted);
        }
        if (!act.tell)
            return;
        const auto& storage = Bean<IStorageManager>();
        Log::Info("Money {}, gems {}, skill points {}", storage.Money(), storage.Gems(), storage.SkillPoints());
        Log::Info("Language {}, quality {}", ::ToText(Bean<ILocalizationManager>().GetCurrentLanguageType()),
                  Bean<IQualityManager>().GetCurrentConfigIndex());
        for (const std::string& item : act.tellItems)
            Log::Info("{}: {}{}", item, storage.GetItemCount(item),
                      Bean<ISlotsManager>().IsItemEquipped(item) ? ", in use" : "");
    }

    std::vector<Act> acts;
    int day = 0; // on which the game is started

    std::optional<TestServer> timeServer;
    size_t next = 0;
};
const ComponentClass<MenuTour> componentClass{"MenuTour"};
}
