// What happens in the demo "Advertising" besides what the player does.

#include "Demos/Bean.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Device/Device.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/Storage/IStorageManager.h"

namespace
{
// Starts the game and offers the player to double a prize.
class AdvertisingTour final : public Component
{
public:
    NAMED_MEMBER_ENUM(Deed, OfferToDouble = 0, GoOffline = 1, GoOnline = 2, ShowInterstitial = 3)

    struct Act
    {
        float at = 0.0f; // seconds of real time since the start
        Deed deed = Deed::OfferToDouble;

        void Describe(Fields& fields) { fields("at", at)("deed", deed); }
    };

    void Describe(Fields& fields) override { fields("acts", acts); }

    void Created() override
    {
        Scenes::Keep(Object());
        ContentFiles::Define("Config/RemoteConfig", "{}"); // no long pauses between advertisements
        Scenes::Load("Start");
    }

    void Frame() override
    {
        for (; next < acts.size() && Time::UnscaledNow() >= acts[next].at; ++next)
            Play(acts[next].deed);
    }

private:
    static void Play(Deed deed)
    {
        auto& ads = Bean<IAdsManager>();
        switch (deed)
        {
        case Deed::OfferToDouble:
            return OfferToDouble(ads);
        case Deed::GoOffline:
        case Deed::GoOnline:
        {
            DeviceFacts facts = Device::Facts();
            facts.hasNetwork = deed == Deed::GoOnline;
            return Device::SetFacts(facts);
        }
        case Deed::ShowInterstitial:
            Log::Info("Between two screens: {}", ::ToText(ads.GetInterstitialState()));
            return ads.ShowInterstitial();
        }
    }

    static void OfferToDouble(IAdsManager& ads)
    {
        constexpr int prize = 100;
        auto& storage = Bean<IStorageManager>();
        storage.ChangeItemCount("Currency/Money", prize);
        if (!ads.IsRewardReady(true))
            return Log::Info("There is nothing to watch: money {}", storage.Money());
        ads.RunRewardAds(
            [&storage](AdsResult result)
            {
                if (result == AdsResult::Finished)
                    storage.ChangeItemCount("Currency/Money", prize);
                Log::Info("{}: money {}", ::ToText(result), storage.Money());
            },
            true);
    }

    std::vector<Act> acts;
    size_t next = 0;
};
const ComponentClass<AdvertisingTour> componentClass{"AdvertisingTour"};
}
