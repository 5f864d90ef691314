#pragma once

#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/ContactReports.h"
#include "Engine/Physics/PhysicsSettings.h"
#include "Engine/Physics/Simulation.h"
#include "Engine/World.h"

#include <memory>
#include <optional>
#include <vector>

class Collider;
class Joint;
class Ragdoll;
class Rigidbody;
class btCollisionShape;

// Brings bodies, colliders and joints into the simulation, runs it, and moves the objects.
class PhysicsWorld final : public EngineSystem
{
public:
    PhysicsWorld();
    ~PhysicsWorld() override;

    static PhysicsWorld& Get() { return *current; }

    void BeginFrame() override;
    void Simulate(float step) override;
    void Animate(float delta) override;
    void EndFrame() override;

    // Takes over all that was changed since the last call. Queries do so before they look.
    void Update()
    {
        if (!moves.empty() || hasChanges)
            TakeChanges();
    }

    // For components that are switched on and off.
    void Add(Rigidbody& body);
    void Remove(Rigidbody& body);
    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Add(Joint& joint);
    void Remove(Joint& joint);
    void Add(Ragdoll& ragdoll) { ragdolls.push_back(&ragdoll); }
    void Remove(Ragdoll& ragdoll) { std::erase(ragdolls, &ragdoll); }

    void Changed(Rigidbody& body);
    void ShapeChanged(Collider& collider);
    void Changed(Joint&) { hasChanges = true; }
    void Wake(Rigidbody& body);

    const Simulation& GetSimulation() const { return simulation; }
    const PhysicsSettings& Settings();

    // Logs a fault in what the game asked for, once for each component.
    void ReportFault(const Component& component, const char* fault);

private:
    void TakeChanges();
    void ObjectMoved(const SceneObject& object);
    void BodyMoved(Rigidbody& body);
    void ColliderMoved(Collider& collider);
    void MovePart(Collider& collider);
    void MoveAlone(SimulatedObject& object);
    void ForgetMoves(size_t first = 0);
    void SettleMoved();

    void PlaceAnew(Collider& collider);
    void TakeOut(Collider& collider);
    void Place(Collider& collider);
    void PlaceAlone(Collider& collider, Rigidbody* body);
    bool FitShape(Collider& collider, bool isPartOfBody);

    // The nearest one at or above the object.
    static Rigidbody* FindBody(const SceneObject& place);
    static int DepthOf(const SceneObject& object);
    void SortBodies();
    void Disconnect(const Rigidbody& body);
    void ForgetFaults(const Component& component);

    static inline PhysicsWorld* current = nullptr;

    Simulation simulation;
    ContactReports contacts;
    std::optional<PhysicsSettings> settings;

    MoveList moves;
    bool hasChanges = false;
    bool isOrderStale = false;
    uint32_t lastSerial = 0;
    std::vector<Rigidbody*> bodies; // parents before children
    std::vector<Joint*> joints;
    std::vector<Ragdoll*> ragdolls;
    std::vector<Collider*> waiting; // for their place in the simulation
    std::vector<Collider*> placing;
    std::vector<SimulatedObject*> moving;       // without a body, moved by hand
    std::vector<SimulatedObject*> bodyTriggers; // move with their bodies
    std::vector<SimulatedObject*> reshaped;
    std::vector<std::unique_ptr<btCollisionShape>> retiredShapes; // that bodies may still know
    std::vector<std::pair<const Component*, const char*>> faults;
};
