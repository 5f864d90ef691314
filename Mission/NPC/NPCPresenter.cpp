#include "Mission/NPC/NPCPresenter.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/Weapon/IWeapon.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorOverrideController.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/Common/ModelUtils.h"
#include "Mission/NPC/NPCSource.h"
#include "Mission/NPC/NPCWeaponConfig.h"
#include "Mission/UniversalDialing/CollisionEnter/CollisionEnterRouter.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <utility>

static const ComponentClass<NPCSource> sourceClass{"NPCSource"};

namespace
{
constexpr float MuzzleProjectionDistance = 0.3f; // metres before the middle of the body
}

NPCPresenter::NPCPresenter() = default;
NPCPresenter::~NPCPresenter() = default;

void NPCPresenter::Describe(Fields& fields)
{
    fields("source", source);
    Required(fields)("animator", animator);
}

void NPCPresenter::Setup(BinderoContext& context, SceneObject& npcModel, Avatar* modelAvatar, int npcId,
                         float freezeAmount)
{
    universalDialer = &context.GetBean<IUniversalDialer>();
    poolManager = &context.GetBean<IPoolManager>();
    id = npcId;
    if (source)
        source->Init(npcId, Object());
    Object().SetPose(npcModel.Position(), npcModel.Rotation());
    TakeModel(npcModel);
    for (Rigidbody* body : modelHelper->Rigidbodies())
        body->SetDetection(CollisionDetection::Discrete);

    animator->SetSpeed(1.0f);
    animator->SetUpdateMode(AnimatorUpdateMode::Normal);
    animator->SetRootMotion(false);
    animator->SetAvatar(modelAvatar);
    if (modelHelper->isHandedOn)
        animator->BlendFromPose();
    SetFrozen(freezeAmount);
}

void NPCPresenter::DeInit()
{
    SetFrozen(0.0f);
    PutWeaponAway();
    animator->SetAvatar(nullptr);
    RouteCollisionsTo(nullptr);
    if (modelHelper)
        modelHelper->isHandedOn = true;
    modelInstance = nullptr;
    modelHelper = nullptr;
    mainCollider = nullptr;
    id = -1;
}

void NPCPresenter::TakeModel(SceneObject& model)
{
    modelInstance = &model;
    modelHelper = model.Get<ModelHelper>();
    model.SetParent(&Object());
    mainCollider = model.Get<Collider>();
    RouteCollisionsTo(this);
}

void NPCPresenter::RouteCollisionsTo(ICollisionEnter* receiver)
{
    if (modelHelper)
        for (CollisionEnterRouter* router : modelHelper->CollisionEnterRouters())
            router->collisionEnterReciever = receiver;
}

void NPCPresenter::ChangePresenterModel(const SceneObject& newModelPrefab, float freezeAmount)
{
    SceneObject& newModel = poolManager->GetFromPool(newModelPrefab, Object().Position(), Object().Rotation());
    SceneObject* oldModel = modelInstance.Get();
    ModelUtils::CopyModelTransforms(*modelHelper, *newModel.Get<ModelHelper>());

    PutWeaponAway();
    RouteCollisionsTo(nullptr);
    modelHelper->SetFreezeAmount(0.0f);
    oldModel->SetParent(nullptr);
    poolManager->ReturnToPool(oldModel);

    TakeModel(newModel);
    animator->Rebind();
    SetFrozen(freezeAmount);
}

void NPCPresenter::SetAnimatorController(const AnimatorController& controller)
{
    if (std::exchange(copiedController, &controller) == &controller)
        return;
    auto copy = std::make_unique<AnimatorOverrideController>(controller);
    animator->SetController(copy.get());
    ownController = std::move(copy);
}

void NPCPresenter::OnCollisionEnter(const Collision& collision)
{
    if (id != -1)
        collisionEnterFilter.Send(id, collision, *universalDialer);
}

// Weapon in hand

void NPCPresenter::PutWeaponAway()
{
    if (currentWeaponInHand)
    {
        currentWeaponInHand->SetParent(nullptr);
        poolManager->ReturnToPool(currentWeaponInHand.Get());
    }
    currentWeaponInHand = nullptr;
    muzzlePoint = nullptr;
}

void NPCPresenter::PlaceWeaponInHand(const NPCWeaponConfig& weaponConfig)
{
    PutWeaponAway();
    const WeaponModelHelper* prefab = weaponConfig.weapon->gameplayModelPrefab.Get();
    if (!prefab || !modelHelper->WeaponPlaceholder())
        return;
    const WeaponModelHelper& helper = poolManager->GetFromPool(*prefab);
    SceneObject& weapon = helper.Object();
    weapon.SetParent(modelHelper->WeaponPlaceholder());
    weapon.SetLocalPose(weaponConfig.positionOffset, weaponConfig.rotationOffset);
    currentWeaponInHand = &weapon;
    if (weaponConfig.weapon->weaponType != WeaponType::Melee)
        muzzlePoint = helper.weaponMuzzle;
}

void NPCPresenter::ToggleWeaponVisible(bool value)
{
    if (modelHelper->WeaponPlaceholder())
        modelHelper->WeaponPlaceholder()->SetActive(value);
}

bool NPCPresenter::GetMuzzleProjection(Vector3& muzzlePosition) const
{
    muzzlePosition = {};
    if (!muzzlePoint)
        return false;
    const Vector3 muzzle = modelInstance->ToLocalPoint(muzzlePoint->Position());
    muzzlePosition = modelInstance->ToWorldPoint({0.0f, muzzle.y, MuzzleProjectionDistance});
    return true;
}

// Place and look

Vector3 NPCPresenter::GetSourcePosition() const
{
    return source && source->GetMainObjectTransform() ? source->GetMainObjectPosition() : Object().Position();
}

Quaternion NPCPresenter::GetSourceRotation() const
{
    return source && source->GetMainObjectTransform() ? source->GetMainObjectRotation() : Object().Rotation();
}

void NPCPresenter::SetFrozen(float value)
{
    if (modelHelper)
        modelHelper->SetFreezeAmount(value);
    animator->SetSpeed(1.0f - value);
}
