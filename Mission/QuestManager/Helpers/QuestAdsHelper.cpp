#include "Mission/QuestManager/Helpers/QuestAdsHelper.h"

#include "Global/Ads/IAdsManager.h"

void QuestAdsHelper::ShowInterstitial(bool force)
{
    if ((adsWasShowed && !force) || !questReferences->adsManagerInstance->IsInterstitialReady())
        return;
    adsWasShowed = true;
    questReferences->adsManagerInstance->ShowInterstitial();
}
