#pragma once

#include "Mission/QuestManager/Helpers/Helper.h"

// At most one full-screen ad in each quest, unless forced.
class QuestAdsHelper final : public Helper
{
public:
    void ShowInterstitial(bool force);
    bool WasShown() const { return adsWasShowed; }

    void ResetHelper() override { adsWasShowed = false; }

private:
    bool adsWasShowed = false;
};
