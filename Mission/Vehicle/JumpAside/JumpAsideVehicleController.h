#pragma once

#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Data/FieldTypes.h"

#include <array>
#include <vector>

class Collider;
class IUniversalDialer;
class Rigidbody;
class SceneObject;
class VehicleStatus;

// Lets those who stand in the way of a vehicle jump aside.
class JumpAsideVehicleController
{
public:
    void SetLayerMask(const LayerMask& layers) { sourceLayer = layers; }
    void Setup(IUniversalDialer& dialer, const VehicleStatus& status, Rigidbody& body);

    // Once a frame.
    void ProcessUpdate();

private:
    void ClearJumpedIds() { jumpedIds.clear(); }

    LayerMask sourceLayer;
    IUniversalDialer* universalDialer = nullptr;
    Ref<Rigidbody> vehicle;
    int vehicleId = 0;
    Vector3 halfDimensions;
    std::array<Collider*, 100> colliders;
    std::vector<int> warned;    // in this frame
    std::vector<int> jumpedIds; // warned a moment ago
    SlowUpdateProc clearJumpedIds{{this, &JumpAsideVehicleController::ClearJumpedIds}, 5.0f, true};
};
