#pragma once

#include "Engine/Services/AdService.h"
#include "Global/Ads/AdMailbox.h"

#include <memory>
#include <string>

// A place for advertisements of one format, which keeps the next one ready. The service's messages are handled on the
// main thread.
class MediationAdUnit
{
public:
    // Called for each advertisement that earned something, with the format and the unit's ID.
    using Paid = std::function<void(AdFormat, const std::string& unitId, const AdRevenue&)>;

    MediationAdUnit(AdService& service, std::shared_ptr<AdMailbox> mailbox, AdFormat format, std::string id, Paid paid);
    virtual ~MediationAdUnit() = default;
    MediationAdUnit(const MediationAdUnit&) = delete;

    bool IsFailedToLoad() const { return isFailedToLoad; }

    // Whether an advertisement can be shown at once.
    bool IsReady() const { return ad && ad->CanShow(); }

    // Drops the old advertisement and asks for another one after this time.
    void LoadNew(float delay = LoadDelay);

    virtual void Update();

protected:
    static constexpr float LoadDelay = 3.0f; // seconds

    // Starts a showing: messages of earlier ones don't count any more, except for what they earned.
    void Show(Vector2 place = {});
    void EndShowing() { ++showing; }
    void DropAd() { ad = nullptr; }
    void StopLoading();

    virtual void Loaded() {}
    virtual void RewardEarned() {}
    virtual void Closed() {}
    virtual void FailedToShow() { Closed(); }

private:
    void CreateAd();
    void Accept(int ofLoad, std::shared_ptr<Advertisement> loaded);

    // A function for the service that calls an operation on the main thread, while the showing goes on.
    std::function<void()> Later(void (MediationAdUnit::*operation)());

    AdService& service;
    const std::shared_ptr<AdMailbox> mailbox;
    const AdFormat format;
    const std::string id;
    const Paid paid;

    std::shared_ptr<Advertisement> ad;
    double loadTime = -1.0; // when to ask for the next one; -1: not at all
    int load = 0;           // counts them
    int showing = 0;
    bool isFailedToLoad = false;
};
