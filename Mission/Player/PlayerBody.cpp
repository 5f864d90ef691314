#include "Mission/Player/PlayerBody.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/Weapon/IWeapon.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Engine/Animation/Avatar.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/UniversalDialing/HitReceiver/LastHit.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace
{
constexpr double PlayerLastHitLiveTime = 3.0;    // seconds
constexpr float PlayerRagdollKickForce = 250.0f; // newton seconds
constexpr std::string_view LevelUpEffect = "LevelUp/Player";
}

PlayerBody::PlayerBody() = default;

void PlayerBody::Settings::Describe(Fields& fields)
{
    fields("models", models)("animatorAvatar", animatorAvatar);
}

void PlayerBody::Prepare(SceneObject& player, int newPlayerID)
{
    playerID = newPlayerID;
    for (const Model& each : settings.models)
        poolManager->InitPoolingTemplate(*each.model, 1);
    presenters = player.GetAllInChildren<IPlayerPresenter>(true);
    if (presenters.empty())
        throw std::runtime_error("Not found any player presenters.");
    SpawnAt(player);
    SetPresenter(*presenters.front());
}

// The model

void PlayerBody::SpawnAt(const SceneObject& place)
{
    poolManager->ReturnToPool(model);
    modelType = PlayerModelType::Simple;
    model = &poolManager->GetFromPool(ModelOf(modelType), place.Position(), place.Rotation());
    modelHelper = model->Get<PlayerModelHelper>();
}

const SceneObject& PlayerBody::ModelOf(PlayerModelType type) const
{
    const auto found = std::ranges::find(settings.models, type, &Model::type);
    if (found == settings.models.end())
        throw std::runtime_error(fmt::format("Can't found player model for type '{}'.", ::ToText(type)));
    return *found->model;
}

// The new model lies or stands as the old one did.
void PlayerBody::ChangeModel(const SceneObject& newModel)
{
    SceneObject& newObject = poolManager->GetFromPool(newModel, model->Position(), model->Rotation());
    auto* newHelper = newObject.Get<PlayerModelHelper>();
    newObject.SetActive(false);
    ModelUtils::CopyModelTransforms(*modelHelper, *newHelper);
    newObject.SetActive(true);

    for (Rigidbody* body : modelHelper->Rigidbodies())
    {
        body->SetVelocity({});
        body->SetAngularVelocity({});
    }
    poolManager->ReturnToPool(model);
    model = &newObject;
    modelHelper = newHelper;
}

void PlayerBody::PushRagdoll(const LastHit& lastHit) const
{
    const std::vector<Rigidbody*>& bodies = modelHelper->Rigidbodies();
    if (modelType != PlayerModelType::Ragdoll || !lastHit.IsHit() ||
        Time::Now() - lastHit.time >= PlayerLastHitLiveTime || bodies.empty())
        return;
    ModelUtils::KickBody(bodies, lastHit.hitPosition, lastHit.hitDirection.Normalised() * PlayerRagdollKickForce);
}

// Who moves it

bool PlayerBody::ChangePresenter(const ComponentClassInfo& type)
{
    const auto isOfType = [&type](const IPlayerPresenter* each)
    { return &dynamic_cast<const Component&>(*each).Class() == &type; };

    if (isOfType(presenter))
        return false;
    const auto found = std::ranges::find_if(presenters, isOfType);
    if (found == presenters.end())
        throw std::runtime_error(fmt::format("Not found presenter with type {}.", type.Name()));
    SetPresenter(**found);
    return true;
}

void PlayerBody::SetPresenter(IPlayerPresenter& newPresenter)
{
    if (presenter)
        presenter->DeInit();
    if (newPresenter.UsedModelType() != modelType)
    {
        ChangeModel(ModelOf(newPresenter.UsedModelType()));
        modelType = newPresenter.UsedModelType();
    }
    newPresenter.Setup(playerID, *context, *model, settings.animatorAvatar);
    presenter = &newPresenter;
    Dress();
}

// What it wears and holds

void PlayerBody::Dress()
{
    clothesCache.clear();
    slotsManager->GetAllEquippedClothes(clothesCache);
    presenter->SetClothes(clothesCache);
}

void PlayerBody::TakeWeapon(const IWeapon& weapon)
{
    poolManager->ReturnToPool(weaponModel);
    weaponModel = &poolManager->GetFromPool(weapon.gameplayModelPrefab->Object());
    presenter->SetWeaponModel(*weaponModel);
}

void PlayerBody::DropWeapon()
{
    poolManager->ReturnToPool(weaponModel);
    weaponModel = nullptr;
}

void PlayerBody::ShowLevelUp()
{
    levelUpVFXParams.Set(LevelUpEffect, presenter->GetTransformForEffects());
    vfxManager->PlayEffect(levelUpVFXParams);
}
