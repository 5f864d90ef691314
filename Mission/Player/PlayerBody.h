#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Data/FieldTypes.h"
#include "Global/VFX/VFXParameters.h"
#include "Mission/Player/IPlayerPresenter.h"

#include <vector>

class BinderoContext;
class IPoolManager;
class ISlotsManager;
class IVFXManager;
class IWeapon;
class LastHit;

// What one sees of the player: the model, the presenter that moves it, clothes and the weapon in hand. Who needs to
// know of a change is the player manager's concern.
class PlayerBody final
{
public:
    struct Model
    {
        PlayerModelType type = PlayerModelType::None;
        Ref<SceneObject> model;

        void Describe(Fields& fields) { fields("type", type)("model", model); }
    };

    struct Settings
    {
        std::vector<Model> models;
        Avatar* animatorAvatar = nullptr;

        void Describe(Fields& fields);
    };

    PlayerBody();

    // Finds the presenters below the player's object and stands there.
    void Prepare(SceneObject& player, int newPlayerID);

    // Puts a new model there.
    void SpawnAt(const SceneObject& place);

    // Makes the presenter of exactly this class the current one, dressed. Returns false when it already was, and fails
    // when there is none.
    bool ChangePresenter(const ComponentClassInfo& type);
    IPlayerPresenter& Presenter() const { return *presenter; }

    // Puts on what is equipped.
    void Dress();

    void TakeWeapon(const IWeapon& weapon);
    void DropWeapon();

    // Lets a ragdoll fall the way of a hit that was a moment ago.
    void PushRagdoll(const LastHit& lastHit) const;

    void ShowLevelUp();

    Settings settings;

private:
    const SceneObject& ModelOf(PlayerModelType type) const;
    void SetPresenter(IPlayerPresenter& newPresenter);
    void ChangeModel(const SceneObject& newModel);

    Inject<IPoolManager> poolManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IVFXManager> vfxManager;
    Inject<BinderoContext> context;

    int playerID = -1;
    std::vector<IPlayerPresenter*> presenters;
    IPlayerPresenter* presenter = nullptr; // the current one
    SceneObject* model = nullptr;
    PlayerModelType modelType = PlayerModelType::None;
    PlayerModelHelper* modelHelper = nullptr; // on that model
    SceneObject* weaponModel = nullptr;
    std::vector<const ClothesInfo*> clothesCache;
    ParentedVFXParameters levelUpVFXParams;
};
