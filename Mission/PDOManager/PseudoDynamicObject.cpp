#include "Mission/PDOManager/PseudoDynamicObject.h"

#include "Common/Database/ContentNames.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Maths/Random.h"
#include "Engine/Navigation/NavObstacle.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Picture/MeshRenderer.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Common/BaseSource.h"
#include "Mission/PDOManager/IPDOReceiver.h"

#include <utility>

static const ComponentClass<PseudoDynamicObject> componentClass{"PseudoDynamicObject"};

namespace
{
constexpr float PropDrag = 0.2f;
constexpr float PropAngularDrag = 0.1f;
}

// Where a prop is, for those who look for things to kick.
class PDOSource final : public BaseSource
{
public:
    SourceOwnerType GetSourceOwnerType() const override { return SourceOwnerType::PDO; }
};
static const ComponentClass<PDOSource> sourceClass{"PDOSource"};

void PseudoDynamicObject::PDOPart::Describe(Fields& fields)
{
    fields("meshRenderer", meshRenderer)("meshVariables", meshVariables);
}

void PseudoDynamicObject::PDOEffect::Describe(Fields& fields)
{
    fields("onTurnDynamicVFXType", onTurnDynamicVFXType, ContentNames::Effect)("onTurnDynamicSound", onTurnDynamicSound,
                                                                               ContentNames::Sound);
    fields("onTurnDynamicVFXPlace", onTurnDynamicVFXPlace);
}

void PseudoDynamicObject::Describe(Fields& fields)
{
    fields("stayImpulse", stayImpulse)("bodyMass", bodyMass)("pdoParts", pdoParts)("source", source);
    fields("onTurnDynamicEffects", onTurnDynamicEffects)("navMeshObstacle", navMeshObstacle);
    fields("nameForAchievements", nameForAchievements);
}

void PseudoDynamicObject::FindParts()
{
    if (pdoParts.empty())
        pdoParts.emplace_back();
    if (!pdoParts.front().meshRenderer)
        pdoParts.front().meshRenderer = Object().Get<MeshRenderer>();
}

void PseudoDynamicObject::SetUpPDO(int newId, const PDOServices& newServices)
{
    id = newId;
    services = newServices;
    FindParts();
    Object().SetParent(nullptr); // its root must be its own
    initialLayer = Object().Layer();
    initialPosition = Object().Position();
    initialRotation = Object().Rotation();
    if (source)
        source->Init(id, Object());
}

void PseudoDynamicObject::TogglePDO(bool status)
{
    services.receiver->OnTogglePDO(*this, status);
    Object().SetActive(status);
    if (!status)
        ResetPDO();
}

void PseudoDynamicObject::SetUpRigidBody()
{
    if (body)
        return;
    for (PDOPart& part : pdoParts)
        if (part.meshRenderer)
            ShowMovable(part);
    Object().SetLayer(LyingLayer);
    body = &Object().Add<Rigidbody>();
    body->SetMass(BodyMass());
    body->SetDamping(PropDrag);
    body->SetAngularDamping(PropAngularDrag);
    if (navMeshObstacle)
        navMeshObstacle->SetEnabled(false);
    for (const PDOEffect& effect : onTurnDynamicEffects)
    {
        const SceneObject& place = effect.onTurnDynamicVFXPlace ? *effect.onTurnDynamicVFXPlace : Object();
        PlayEffect(effect.onTurnDynamicVFXType, place.Position(), place.Forward());
        PlaySound(effect.onTurnDynamicSound, place.Position());
    }
    services.receiver->OnPDOBecomeDynamic(*this);
}

// What stands is drawn together with its surroundings and can't move: a copy does.
void PseudoDynamicObject::ShowMovable(PDOPart& part)
{
    SceneObject& standing = part.meshRenderer->Object();
    if (!part.templateInstance)
    {
        SceneObject& copy = services.poolManager->GetFromPool(*services.subObjectTemplatePrefab, standing.Position(),
                                                              standing.Rotation());
        copy.SetParent(&standing);
        copy.SetLocalScale(Vector3::One);
        copy.Get<MeshRenderer>()->SetSharedMaterials(part.meshRenderer->SharedMaterials());
        part.templateInstance = &copy;
    }
    const size_t variants = part.meshVariables.size();
    Mesh* mesh = variants > 1 ? part.meshVariables[Random::Range(0, static_cast<int>(variants))]
                              : part.meshRenderer->SharedMesh();
    part.templateInstance->Get<MeshRenderer>()->SetSharedMesh(mesh);
    part.templateInstance->SetActive(true);
    part.meshRenderer->SetEnabled(false);
}

void PseudoDynamicObject::ResetPDO()
{
    if (body)
        Object().Remove(*std::exchange(body, nullptr));
    for (PDOPart& part : pdoParts)
    {
        if (part.templateInstance)
            part.templateInstance->SetActive(false);
        if (part.meshRenderer)
            part.meshRenderer->SetEnabled(true);
    }
    if (navMeshObstacle)
        navMeshObstacle->SetEnabled(true);
    Object().SetLayer(initialLayer);
    Object().SetPose(initialPosition, initialRotation);
}

void PseudoDynamicObject::CollisionEntered(const Collision& collision)
{
    if (id != -1 && !body && collision.impulse.Length() >= stayImpulse)
        collisionEnterFilter.Send(id, collision, *services.universalDialer);
}

void PseudoDynamicObject::PlayEffect(const std::string& effect, const Vector3& position, const Vector3& direction) const
{
    SimpleDirectedVFXParameters parameters(effect);
    parameters.Set(position, direction);
    services.vfxManager->PlayEffect(parameters);
}

void PseudoDynamicObject::PlaySound(const std::string& sound, const Vector3& position) const
{
    services.soundManager->Play(sound, position, 1.0f);
}
