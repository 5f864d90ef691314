#include "Mission/Player/BasePlayerPresenter.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorOverrideController.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Picture/SkinnedMeshRenderer.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Player/IKReceiver.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/SkinnedMeshCombiner/ISkinnedMeshCombiner.h"
#include "Mission/UniversalDialing/CollisionEnter/CollisionEnterRouter.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <algorithm>
#include <utility>

BasePlayerPresenter::BasePlayerPresenter() = default;
BasePlayerPresenter::~BasePlayerPresenter() = default;

void BasePlayerPresenter::Describe(Fields& fields)
{
    fields("animator", animator)("playerIKReceiver", playerIKReceiver);
}

void BasePlayerPresenter::Setup(int id, BinderoContext& context, SceneObject& playerObject, Avatar* avatar)
{
    playerID = id;
    Object().SetActive(true);
    cameraManager = &context.GetBean<ICameraManager>();
    playerManager = &context.GetBean<IPlayerManager>();
    preferenceManager = &context.GetBean<IPreferenceManager>();
    universalDialer = &context.GetBean<IUniversalDialer>();
    skinnedMeshCombiner = &context.GetBean<ISkinnedMeshCombiner>();
    if (!std::exchange(areDefaultClothesKnown, true))
        defaultClothes =
            context.GetBean<IDatabaseManager>().GetAllInfoByShopCategory<ClothesInfo>(ShopCategory::DefaultCloth);

    currentPlayerObject = &playerObject;
    modelHelper = playerObject.Get<PlayerModelHelper>();
    currentWeaponPlaceholder = modelHelper->WeaponPlaceholder();
    mainCollider = modelHelper->Colliders().empty() ? nullptr : modelHelper->Colliders().front();

    Object().SetParent(nullptr);
    Object().SetPose(playerObject.Position(), playerObject.Rotation());
    playerObject.SetParent(&Object());
    animator->SetAvatar(avatar);
    RouteCollisionsTo(this);
}

void BasePlayerPresenter::DeInit()
{
    playerID = -1;
    if (currentPlayerObject)
        currentPlayerObject->SetParent(nullptr);
    Object().SetParent(nullptr);
    Object().SetActive(false);
    animator->SetAvatar(nullptr);
    if (modelHelper)
        RouteCollisionsTo(nullptr);
    currentPlayerObject = nullptr;
    modelHelper = nullptr;
    mainCollider = nullptr;
}

void BasePlayerPresenter::RouteCollisionsTo(ICollisionEnter* receiver)
{
    for (CollisionEnterRouter* router : modelHelper->CollisionEnterRouters())
        router->collisionEnterReciever = receiver;
}

void BasePlayerPresenter::SetAnimatorController(AnimatorController& controller)
{
    auto copy = std::make_unique<AnimatorOverrideController>(controller);
    animator->SetController(copy.get());
    animationControllerInstance = std::move(copy);
}

void BasePlayerPresenter::GetPlayerColliders(std::vector<Collider*>& colliders, bool exceptSpecificColliders) const
{
    const std::vector<Collider*>& all = modelHelper->Colliders();
    colliders.insert(colliders.end(), all.begin(), all.end());
    if (exceptSpecificColliders && modelHelper->GetHipsOrientedCollider())
        std::erase(colliders, modelHelper->GetHipsOrientedCollider());
}

void BasePlayerPresenter::GetBodyPartPosRot(HumanBone bone, Vector3& position, Quaternion& rotation) const
{
    const SceneObject* transform = modelHelper->GetBoneTransform(bone);
    if (!transform)
        transform = &Object();
    position = transform->Position();
    rotation = transform->Rotation();
}

void BasePlayerPresenter::SetIKReactable(IIKReactable* reactable)
{
    playerIKReceiver->ikReactable = reactable;
}

void BasePlayerPresenter::ResetCameraFollowTarget(bool interpolate)
{
    LetCameraFollow(interpolate);
    cameraManager->ResetMode();
}

void BasePlayerPresenter::LetCameraFollow(bool interpolate)
{
    cameraManager->SetFollowTarget(GetCameraTarget(), interpolate);
    if (!currentPlayerObject)
        return;
    std::vector<Material*> materials;
    for (const auto* renderer : currentPlayerObject->GetAllInChildren<SkinnedMeshRenderer>(true))
        materials.insert(materials.end(), renderer->SharedMaterials().begin(), renderer->SharedMaterials().end());
    std::ranges::sort(materials);
    materials.erase(std::unique(materials.begin(), materials.end()), materials.end());
    cameraManager->SetTransparencyAffectedMaterials(materials);
}

// Contacts

void BasePlayerPresenter::OnCollisionEnter(const Collision& collision)
{
    if (universalDialer)
        collisionEnterFilter.Send(playerID, collision, *universalDialer);
}

void BasePlayerPresenter::TriggerEntered(Collider& collider)
{
    if (playerManager)
        playerManager->PresenterEnterInTrigger(collider);
}

void BasePlayerPresenter::TriggerExited(Collider& collider)
{
    if (playerManager)
        playerManager->PresenterExitFromTrigger(collider);
}

// Weapon in hand

void BasePlayerPresenter::SetWeaponModel(SceneObject& model)
{
    weaponModel = &model;
    const auto* helper = model.Get<WeaponModelHelper>();
    if (!helper)
        throw std::runtime_error("Add weaponModelHelper on " + model.Name());
    currentWeaponMuzzle = helper->weaponMuzzle;
    currentSleevesThrowPoint = helper->sleevesThrowPoint;
    model.SetParent(currentWeaponPlaceholder.Get());
    model.SetLocalPose({}, {});
    ShowWeapon(weaponVisible);
}

void BasePlayerPresenter::ShowWeapon(bool visible)
{
    if (!weaponModel || weaponModel->IsActiveInHierarchy() == visible)
        return;
    weaponModel->SetActive(visible);
    weaponVisible = visible;
}

Vector3 BasePlayerPresenter::GetProjectionMuzzlePoint() const
{
    if (!currentWeaponMuzzle || !currentPlayerObject)
        return Object().Position();
    Vector3 local = currentPlayerObject->ToLocalPoint(currentWeaponMuzzle->Position());
    local.z = 0.0f;
    return currentPlayerObject->ToWorldPoint(local);
}

// Clothes

void BasePlayerPresenter::SetClothes(const std::vector<const ClothesInfo*>& clothes)
{
    const auto character =
        static_cast<PersType>(preferenceManager->LoadValue("PersType", static_cast<int>(PersType::None)));
    modelHelper->GetWardrobe().Dress(defaultClothes, clothes, character);
    skinnedMeshCombiner->CombineSkinMeshes(*this);
}

void BasePlayerPresenter::OnMeshCombined()
{
    playerManager->PresenterRedress();
}

void BasePlayerPresenter::ToggleHatAccessory(bool status)
{
    modelHelper->ToggleHatAccessory(status);
}

void BasePlayerPresenter::ToggleBackpackAccessory(bool status)
{
    modelHelper->ToggleBackpackAcessory(status);
}

void BasePlayerPresenter::ToggleSkateboardAccessory(bool status)
{
    modelHelper->ToggleSkateboardAcessory(status);
}

void BasePlayerPresenter::ToggleActiveModel(bool status)
{
    modelHelper->ToggleActiveModel(status);
}
