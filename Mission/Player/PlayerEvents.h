#pragma once

#include "Common/EventController/IEventController.h"

class Collider;
class IPlayerPresenter;
class ISourceWithID;
class SceneObject;

class PlayerEvent : public BaseEvent
{
};

// Raised by IPlayerManager.
class PlayerPresenterChangeEvent : public PlayerEvent
{
};
class PlayerHPChangeEvent : public PlayerEvent
{
};
class PlayerDieEvent : public PlayerEvent
{
};
class PlayerRessurectEvent : public PlayerEvent
{
};
class PlayerStaminaChangeEvent : public PlayerEvent
{
};
class PlayerArmorChangeEvent : public PlayerEvent
{
};
class PlayerChangeWeaponModelEvent : public PlayerEvent
{
};
class PlayerTriggerEnterEvent : public PlayerEvent
{
};
class PlayerTriggerExitEvent : public PlayerEvent
{
};

// Raised by IExpManager.
class PlayerLevelUpEvent : public PlayerEvent
{
};
class PlayerAddExpEvent : public PlayerEvent
{
};

struct PresenterEventParametrs
{
    IPlayerPresenter* newPresenter = nullptr;
};

struct HPEventParametrs
{
    float currentHP = 0.0f;
    float maxHP = 0.0f;
};

struct StaminaEventParametrs
{
    float currentStamina = 0.0f;
    float currentMaxStamina = 0.0f;
    bool isExhausted = false;
};

struct ArmorEventParametrs
{
    float currentArmor = 0.0f;
};

struct MuzzleEventParametrs
{
    SceneObject* newMuzzle = nullptr;
};

struct LevelEventParametrs
{
    int prevLevel = 0;
    int newLevel = 0;
};

struct ExpEventParametrs
{
    float levelProgress = 0.0f;
};

struct TriggerEventParametrs
{
    Collider* collider = nullptr;
    ISourceWithID* sourceWithID = nullptr; // on the collider's object, if any
};

// Only the record that belongs to the event is filled.
struct PlayerEventParametrs
{
    PresenterEventParametrs presenterParametrs;
    HPEventParametrs hpParametrs;
    StaminaEventParametrs staminaParametrs;
    ArmorEventParametrs armorParametrs;
    MuzzleEventParametrs muzzleParametrs;
    LevelEventParametrs levelParametrs;
    ExpEventParametrs expParametrs;
    TriggerEventParametrs triggerParametrs;
};
