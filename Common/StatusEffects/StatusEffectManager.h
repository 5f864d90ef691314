#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/StatusEffects/IStatusEffectController.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <memory>

class StatusEffectInteractionTable;

class StatusEffectManager final : public Component, public IStatusEffectManager
{
public:
    void AddStatus(std::string_view effectType, int targetID, int ownerID, const Vector3& effectPos) override;
    void RemoveAllTargetStatusEffects(int targetID) override;
    void GetStatuses(int id, std::vector<std::string>& statuses) const override;
    bool IsThisStatusActive(int id, std::string_view effectType) const override;

    void Describe(Fields& fields) override;
    void Frame() override;
    void PhysicsStep() override;

    Inject<IUniversalDialer> universalDialer;
    Inject<IDatabaseManager> databaseManager;

private:
    struct Running
    {
        int targetID;
        const StatusEffectInfo* info;
        std::unique_ptr<IStatusEffectController> controller;
        bool isEnded = false; // the target's owner was told; the next step clears it away
    };

    void AddController(const StatusEffectInfo& info, int targetID, int ownerID, const Vector3& effectPos);
    std::unique_ptr<IStatusEffectController> TakeController(const StatusEffectInfo& info);
    const Running* Find(int targetID, std::string_view effectType) const;

    // At most once for each effect.
    void End(size_t index);
    void ClearEnded();

    StatusEffectInteractionTable* statusEffectInteractionTable = nullptr; // set by designers

    std::vector<Running> running; // in the order in which they began
    std::vector<Running> spare;   // controllers to use again
    std::vector<int> childrenIds;
};
