#pragma once

#include "Common/Input/InputType.h"
#include "Common/PanelManager/IView.h"
#include "Engine/Maths/Vector.h"
#include "Mission/CommonGameUI/MessageType.h"
#include "Mission/CommonGameUI/OfferToPlayer.h"

#include <string_view>
#include <vector>

class BaseTip;
class LayoutRect;
class Sprite;
class TargetMarkObject;

class ICommonGameView : public virtual IView
{
public:
    // The displays make room as long as somebody needs the screen and lives.
    virtual void Hide(Tracked& hider) = 0;
    virtual void Unhide(Tracked& hider) = 0;
    virtual bool IsHiddenByOther(const Tracked& hider) const = 0;

    // The strip of weapons.
    virtual void SetSelectorSprites(const std::vector<Sprite*>& sprites) = 0;
    virtual int GetSelectorItemsCount() const = 0;

    // The marker that shows the way to a place in the world.
    virtual void SetDefaultMarkDistanceText(std::string_view text) = 0;
    virtual void SetDefaultMarkPosition(const Vector3& target) = 0;
    virtual void ClearDefaultMark() = 0;

    virtual void CreateInGameMessage(std::string_view message, MessageType type, Sprite* icon) = 0;
    virtual void ShowLevelUpButton(bool show) = 0;
    virtual void ToggleFreeGemsButton(bool show) = 0;
    virtual void TogglePoliceBribeButton(bool show) = 0;
    virtual void ActivateTip(std::string_view type) = 0;
    virtual const std::vector<BaseTip*>& GetTips() const = 0;
    virtual void EmitUIBlood() = 0;

    virtual void ShowQuestTimer(bool show) = 0;
    virtual void SetQuestTimer(float seconds) = 0;

    // What the player is to do. Empty hides it.
    virtual void ShowQuestTask(std::string_view text) = 0;
    virtual bool HasQuestTask() const = 0;

    // An icon flies to the weapons, or to the map.
    virtual void RewardVisualize(Sprite* sprite, LayoutRect& from, bool isWeaponReward) = 0;
    virtual void SetTargetMark(TargetMarkObject& mark) = 0;

    virtual void SetShopButtonAnimationState(bool state) = 0;
    virtual void ToggleQuestZoneWarning(bool show) = 0;
    virtual void SetQuestZoneTimer(float time) = 0;

    virtual int GetAbilityButtonIndex(InputType input) const = 0;
    virtual void ChangeAbilityButtonSprite(int index, Sprite* sprite) = 0;
    virtual void ToggleAbilityButton(int index, bool show) = 0;

    virtual void OpenShopOnEquippedWeapon() = 0;

    // timeToAggressive: seconds that the brawl's bar can show.
    virtual void OpenBrawlScorePanel(bool open, int timeToAggressive) = 0;
    virtual void SetBrawlSliderValue(float value) = 0;
    virtual void ChangeBrawlScore(int score, int timeToAggressive, int currentRecord) = 0;
    virtual void ShowBrawlMessage(std::string_view message) = 0;

    virtual void SetDiscountItems(int count) = 0;
    virtual void SetBossHealthSlider(bool show, float value, float maxValue) = 0;

    virtual void OpenOffer(const OfferToPlayer& offer) = 0;
    virtual void CloseOffer() = 0;

    virtual void OpenPhonePanel(Sprite* icon, std::string_view name) = 0;
    virtual void ClosePhonePanel() = 0;
    virtual bool IsPhonePanelOpened() const = 0;

    virtual void SetAirEffectAlpha(float alpha) = 0;
    virtual void SetAirEffectAnimationDelay(float delay) = 0;

    virtual void OpenShopOnCurrentItem(std::string_view itemName) = 0;
};

class IYouDiedView : public virtual IView
{
};
