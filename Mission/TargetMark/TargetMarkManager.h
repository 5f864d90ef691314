#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Map/IMapManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/TargetMark/ITargetMarkManager.h"
#include "Mission/TargetMark/TargetMarkContainer.h"

#include <memory>
#include <vector>

// Knows what is marked, and shows the same targets on the map.
class TargetMarkManager final : public Component, public ITargetMarkManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<IRuntimeGeneratorID>;

    void SetDefaultTarget(SceneObject& target, const Vector3& newShift) override;
    void UpdateSetDefaultTargetPoint(const Vector3& point) override;
    void ClearDefaultTarget() override;
    void SetTarget(std::string_view targetType, int targetID, const Vector3& position, const Vector3& offset) override;

    void PostResolved() override { mapMarkId = idGenerator->GetUniqueID(); }
    void Frame() override;

private:
    using Container = std::unique_ptr<TargetMarkContainer>;

    void ShowDefaultMark(const Vector3& point);
    Container* Find(int targetID);
    Container& Create(const TargetMarkInfo& info, int targetID, const Vector3& offset);
    void Remove(Container& container);
    void Update(TargetMarkContainer& container);

    Inject<ICommonGameUIController> uiController;
    Inject<IPlayerManager> playerManager;
    Inject<IMapManager> mapManager;
    Inject<IRuntimeGeneratorID> idGenerator;
    Inject<IDatabaseManager> databaseManager;

    std::vector<Container> markContainers; // in the order in which they came
    Ref<SceneObject> defaultTarget;
    Vector3 shift; // from the default target to the point that is marked
    int mapMarkId = -1;
    double lastTargetUpdateTime = 0.0; // real time
};
