#include "Global/Ads/MediationAdUnit.h"

#include "Engine/Time/Time.h"

MediationAdUnit::MediationAdUnit(AdService& service, std::shared_ptr<AdMailbox> mailbox, AdFormat format,
                                 std::string id, Paid paid)
    : service(service), mailbox(std::move(mailbox)), format(format), id(std::move(id)), paid(std::move(paid))
{
}

void MediationAdUnit::LoadNew(float delay)
{
    StopLoading();
    DropAd();
    loadTime = Time::UnscaledNow() + delay;
}

void MediationAdUnit::StopLoading()
{
    isFailedToLoad = false;
    loadTime = -1.0;
    ++load;
}

void MediationAdUnit::Update()
{
    if (loadTime >= 0.0 && Time::UnscaledNow() >= loadTime)
        CreateAd();
}

void MediationAdUnit::CreateAd()
{
    loadTime = -1.0;
    service.Load(format, id,
                 [this, mailbox = mailbox, ofLoad = load](std::shared_ptr<Advertisement> loaded)
                 { mailbox->Post([=, this] { Accept(ofLoad, loaded); }); });
}

void MediationAdUnit::Accept(int ofLoad, std::shared_ptr<Advertisement> loaded)
{
    if (ofLoad != load)
        return;
    ++load; // a second answer is none
    ad = std::move(loaded);
    isFailedToLoad = !ad;
    if (ad)
        Loaded();
}

std::function<void()> MediationAdUnit::Later(void (MediationAdUnit::*operation)())
{
    return [this, operation, mailbox = mailbox, ofShowing = showing]
    {
        mailbox->Post(
            [this, operation, ofShowing]
            {
                if (ofShowing == showing)
                    (this->*operation)();
            });
    };
}

void MediationAdUnit::Show(Vector2 place)
{
    ++showing;
    const auto isPaid = std::make_shared<bool>(false);
    const auto report = [this, isPaid](const AdRevenue& revenue)
    {
        // A banner stays and earns again and again.
        if (!std::exchange(*isPaid, true) || format == AdFormat::Banner)
            paid(format, id, revenue);
    };
    ad->Show(
        {.opened = [] {},
         .rewardEarned = Later(&MediationAdUnit::RewardEarned),
         .closed = Later(&MediationAdUnit::Closed),
         .failedToShow = Later(&MediationAdUnit::FailedToShow),
         .paid = [mailbox = mailbox, report](const AdRevenue& revenue) { mailbox->Post([=] { report(revenue); }); }},
        place);
}
