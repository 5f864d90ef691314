#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Quaternion.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/RuntimeID/IWithID.h"
#include "Mission/UniversalDialing/CollisionEnter/CollisionEnterFilter.h"
#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

class IExplosionManager;
class IPDOReceiver;
class IPickupManager;
class IPoolManager;
class ISoundManager;
class IUniversalDialer;
class IVFXManager;
class Mesh;
class MeshRenderer;
class NavObstacle;
class PDOSource;
class Rigidbody;

NAMED_ENUM(PDOType, Simple = 0, Hittable = 1, Explosive = 2, Lootable = 3)

// What props need of others.
struct PDOServices
{
    IPDOReceiver* receiver = nullptr;
    IUniversalDialer* universalDialer = nullptr;
    IExplosionManager* explosionManager = nullptr;
    IVFXManager* vfxManager = nullptr;
    ISoundManager* soundManager = nullptr;
    IPickupManager* pickupManager = nullptr;
    IPoolManager* poolManager = nullptr;
    const SceneObject* subObjectTemplatePrefab = nullptr; // for what moves in place of a part
};

// A thing in the street. It stands there like scenery and costs nothing, until something disturbs it: then it gets a
// body and falls over. Switched off, it is whole and in its place again.
class PseudoDynamicObject : public Component, public IWithID
{
public:
    // That of houses. Cars in the traffic don't wait for what is on it, but push it aside.
    static constexpr int LyingLayer = 0;

    struct PDOPart
    {
        Ref<MeshRenderer> meshRenderer;   // while it stands
        std::vector<Mesh*> meshVariables; // how it may look afterwards, one of them by chance
        Ref<SceneObject> templateInstance;

        void Describe(Fields& fields);
    };

    // Comes when the prop is disturbed.
    struct PDOEffect
    {
        std::string onTurnDynamicVFXType = "None";
        std::string onTurnDynamicSound = "None";
        Ref<SceneObject> onTurnDynamicVFXPlace;

        void Describe(Fields& fields);
    };

    virtual void SetUpPDO(int newId, const PDOServices& newServices);
    virtual void TogglePDO(bool status);
    virtual PDOType GetPDOType() const { return PDOType::Simple; }
    virtual void Hit(const HitParams&) {}

    // Gives it a body. Nothing when it has one.
    void SetUpRigidBody();
    bool IsAlreadyDynamic() const { return body != nullptr; }
    Rigidbody* RigidbodyInstance() const { return body; }
    float BodyMass() const { return static_cast<float>(bodyMass); }

    const std::string& NameForAchievements() const { return nameForAchievements; }
    const std::vector<PDOPart>& Parts() const { return pdoParts; }
    const Vector3& InitialPosition() const { return initialPosition; }

    int ID() const override { return id; }

    void CollisionEntered(const Collision& collision) override;
    void Describe(Fields& fields) override;

protected:
    // Back to how it was placed.
    virtual void ResetPDO();

    void PlayEffect(const std::string& effect, const Vector3& position, const Vector3& direction) const;
    void PlaySound(const std::string& sound, const Vector3& position) const;

    PDOServices services;

private:
    void FindParts();
    void ShowMovable(PDOPart& part);

    // Set by designers
    float stayImpulse = 100.0f; // newton seconds; it stands what is weaker
    int bodyMass = 100;         // kilograms
    std::vector<PDOPart> pdoParts;
    Ref<PDOSource> source;
    std::vector<PDOEffect> onTurnDynamicEffects;
    Ref<NavObstacle> navMeshObstacle;
    std::string nameForAchievements; // "PDO/Pillar", "PDO/TrashCan" and "PDO/Fence" are counted

    int id = -1;
    Rigidbody* body = nullptr;
    int initialLayer = 0;
    Vector3 initialPosition;
    Quaternion initialRotation;
    CollisionEnterFilter collisionEnterFilter;
};
