#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

class Fields;

NAMED_ENUM(AdFormat, Banner = 0, Interstitial = 1, Rewarded = 2)

// What an advertisement that was seen has earned.
struct AdRevenue
{
    int64_t micros = 0; // millionths of the currency; -1 when unknown
    std::string currency;
    int precision = 0;  // how sure the service is, in its own numbers
    std::string source; // the network that the advertisement came from
};

// What a service tells of an advertisement that is shown: on any thread, late, more than once, or never.
struct AdListener
{
    std::function<void()> opened;
    std::function<void()> rewardEarned; // before it is closed or shortly after
    std::function<void()> closed;
    std::function<void()> failedToShow;
    std::function<void(const AdRevenue&)> paid;
};

// An advertisement that was loaded. It is shown once. A banner stays on the screen as long as this exists.
class Advertisement
{
public:
    virtual ~Advertisement() = default;
    virtual bool CanShow() const = 0;

    // `place` is the upper left corner of a banner, in points from that of the screen.
    virtual void Show(AdListener listener, Vector2 place = {}) = 0;
};

// Config/AdService.json.
struct AdServiceSettings
{
    NAMED_MEMBER_ENUM(Form, None = 0, Test = 1)

    // A service that shows advertisements of our own, and has the faults of real ones.
    struct TestForm
    {
        float startSeconds = 1.0f;
        float loadSeconds = 1.0f;
        int failedLoads = 0; // so many at first
        bool failsToShow = false;
        float openSeconds = 0.4f;   // from the request to the picture
        float watchSeconds = 5.0f;  // until the reward is earned
        float rewardSeconds = 0.0f; // from the closing to the message about the reward
        int times = 1;              // that each message is sent
        bool onThread = true;       // messages come on a thread of their own

        void Describe(Fields& fields);
    };

    Form form = Form::Test;
    std::string appId, bannerId, interstitialId, rewardedId, secondNetworkAppId; // as the service issues them
    TestForm test;

    void Describe(Fields& fields);
};

// Brings advertisements of several networks.
class AdService
{
public:
    // Of the form that the settings name; none for None. A phone's form is made here, too.
    static std::unique_ptr<AdService> Create(const AdServiceSettings& settings);

    // Of all banners, in points. A point is as large as a pixel of a screen with 160 dots per inch.
    static constexpr Vector2 BannerSize{320.0f, 50.0f};

    virtual ~AdService() = default;

    // Whether networks may use what they know of the player. Told before Start.
    virtual void SetConsent(bool firstNetwork, bool secondNetwork) = 0;

    virtual void Start(std::function<void()> ready) = 0;

    // Answers with none when there is nothing to show. All answers may come on any thread.
    using Answer = std::function<void(std::shared_ptr<Advertisement>)>;
    virtual void Load(AdFormat format, const std::string& unitId, Answer answer) = 0;
};
