// What happens to the player in the demo "Shop".

#include "Bindero/Core/GlobalContext.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Storage/IStorageManager.h"

#include <chrono>

namespace
{
// Leads through the menu without a mission, and tells what the player has.
class ShopTour final : public Component
{
public:
    struct Act
    {
        float at = 0.0f; // seconds of real time since the menu is there
        LanguageType language = LanguageType::None;
        bool openShop = false;
        ShopCategory category = ShopCategory::None;
        std::string item;   // is selected
        std::string free;   // costs nothing from now on
        std::string given;  // such as "Currency/Money"
        int count = 0;      // so many are there from now on
        std::string counts; // of this item are told

        void Describe(Fields& fields)
        {
            fields("at", at)("language", language)("openShop", openShop)("category", category)("item", item);
            fields("given", given)("count", count)("counts", counts)("free", free);
        }
    };

    void Describe(Fields& fields) override { fields("acts", acts); }

    void Created() override
    {
        Scenes::Keep(Object());
        Scenes::Load("Menu");
    }

    void Frame() override
    {
        if (!GlobalContext::Exists() || !GlobalContext::Instance().FindBean<ICanvasManager>())
            return;
        for (time += Time::UnscaledDelta(); next < acts.size() && time >= acts[next].at; ++next)
            Play(acts[next]);
    }

private:
    static void Play(const Act& act)
    {
        auto& storage = Bean<IStorageManager>();
        if (act.language != LanguageType::None)
            Bean<ILocalizationManager>().ChangeLanguage(act.language);
        if (!act.given.empty())
            storage.SetItemCount(act.given, act.count);
        if (act.openShop)
            OpenShop();
        if (!act.free.empty())
            Bean<IShopUIController>().SetFreePrice(act.free);
        if (act.category != ShopCategory::None)
            Bean<IShopUIController>().OnCategorySelect(act.category);
        if (!act.item.empty())
            Bean<IShopUIController>().OnItemSelect(act.item);
        if (!act.counts.empty())
            Log::Info("{}: {}", act.counts, storage.GetItemCount(act.counts));
    }

    static void OpenShop()
    {
        const auto start = std::chrono::steady_clock::now();
        Bean<ICanvasManager>().OpenGlobalView(GlobalView::Shop);
        const std::chrono::duration<float, std::milli> taken = std::chrono::steady_clock::now() - start;
        Log::Info("The shop opened in {:.1f} ms", taken.count());
    }

    std::vector<Act> acts;
    size_t next = 0;
    float time = 0.0f;
};
const ComponentClass<ShopTour> componentClass{"ShopTour"};
}
