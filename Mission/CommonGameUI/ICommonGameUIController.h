#pragma once

#include "Common/Input/InputType.h"
#include "Common/PanelManager/IView.h"
#include "Engine/Maths/Vector.h"
#include "Mission/CommonGameUI/MessageType.h"
#include "Mission/CommonGameUI/OfferToPlayer.h"

#include <functional>
#include <string_view>

class Sprite;
class TargetMarkContainer;

// What is on the screen during a mission, whatever the player's mode.
class ICommonGameUIController : public virtual IUIController
{
public:
    // The strip of weapons.
    virtual void RepaintScrollableSelector() = 0;
    virtual void ScrollableSelectorSwitch(bool toRight) = 0;

    // The marker that shows the way to a place in the world, so many metres away.
    virtual void SetMarkPosition(const Vector3& target, int distance) = 0;
    virtual void ClearMark() = 0;

    virtual void CreateInGameMessage(std::string_view message, MessageType type, Sprite* icon) = 0;
    virtual void EmitUIBlood() = 0;
    virtual bool CanOpenWeaponSelectors() const = 0;
    virtual void AddTargetMark(TargetMarkContainer& container) = 0;
    virtual void RemoveTargetMark(TargetMarkContainer& container) = 0;

    // Seconds left to come back into the quest's zone; -1 hides it.
    virtual void SetQuestZoneTimer(float time) = 0;

    // The buttons of abilities go by their inputs.
    virtual void ToggleAbilityButtons(InputType input, bool state) = 0;
    virtual void ChangeAbilityButtonSprite(InputType input, Sprite* sprite) = 0;

    // Offers for an ad.
    virtual void OpenBribeDialog() = 0;
    virtual void OpenAidKitDialog(std::function<void()> onReward, std::function<void()> onNo) = 0;
    virtual void OpenStaminaDialog(std::function<void()> onReward) = 0;

    virtual void OpenShopOnEquippedWeapon() = 0;

    virtual void ChangeBrawlScore(int score) = 0;
    virtual void EnableBrawlPanel(bool enable) = 0;
    virtual void ShowBrawlMessage(std::string_view message) = 0;

    virtual void SetShootButtonState(bool state) = 0;
    virtual void SetBossHealthSlider(bool state, float value, float maxValue) = 0;

    virtual void OpenView() = 0;
    virtual void CloseView() = 0;

    // False while another offer is open.
    virtual bool DoOfferToPlayer(const OfferToPlayer& offer) = 0;
    virtual void AcceptOffer() = 0;
    virtual void CloseOffer() = 0;
    virtual bool HasOffer() const = 0;

    // Whether an offer, a call or a task is there for the player to read. Only one thing at a time should speak to him.
    virtual bool IsSpeaking() const = 0;

    // When the player has none.
    virtual void OpenShopOnBuyItem(std::string_view itemName) = 0;

    // In each frame while the player flies, in metres a second.
    virtual void RefreshAirEffect(float playerVelocity) = 0;
};
