#include "Mission/QuestManager/Helpers/QuestAdsHelper.h"

#include "Global/Ads/IAdsManager.h"

void QuestAdsHelper::ShowInterstitial(bool force)
{
    if ((adsWasShowed && !force) || !questReferences->Get<IAdsManager>().IsInterstitialReady())
        return;
    adsWasShowed = true;
    questReferences->Get<IAdsManager>().ShowInterstitial();
}
