/*
 * Keeps a list of battlefields, where one battlefield is a set of noises and a sphere. Noises come
 * in through RegisterSource, and the physics step drives SlowUpdate by way of slowUpdateProc.
 * Lookups from outside go by battlefield id, and ResetAllBattlefields drops the whole list at
 * once.
 */
#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Battlefield/IBattlefieldManager.h"

class IRuntimeGeneratorID;
class IUniversalDialer;

// Noises that touch make one battlefield. It lasts as long as its noises, and everybody inside is told of it.
class BattlefieldManager final : public Component, public IBattlefieldManager
{
public:
    BattlefieldManager();

    void RegisterSource(int creatorID, BfSourceType sourceType, const Vector3& point, float radius) override;
    void GetBattlefieldMembers(int battlefieldID, std::vector<BattlefieldMemberInfo>& members) const override;
    bool IsOnlyTrespass(int battlefieldID) const override;
    void ResetAllBattlefields() override { battlefields.clear(); }
    int GetBattlefieldsCount() const override { return static_cast<int>(battlefields.size()); }

    void PhysicsStep() override { slowUpdateProc.ProceedOnFixedUpdate(); }
    void Describe(Fields& fields) override;

private:
    struct Sphere
    {
        Vector3 center;
        float radius = -1.0f; // for nothing

        bool Touches(const Sphere& other) const;
        void Include(const Sphere& other); // the smallest sphere that holds both
    };
    struct Source
    {
        int creatorID = -1;
        BfSourceType sourceType = BfSourceType::Explosion;
        Sphere sphere;
        double lastUpdateTime = 0.0;
    };
    struct Battlefield
    {
        int id = -1;
        std::vector<Source> memberSources;
        Sphere sphere;

        bool ContainsMemberWithID(int creatorID) const;
        // With no argument nothing is left out.
        Sphere Around(const Source* except = nullptr) const;
    };

    // A reference cannot say that the id is unknown; the pointer from Find can.
    const Battlefield& Get(int battlefieldID) const;
    Battlefield* Find(int battlefieldID);
    Battlefield& FindFor(const Source& source, const Battlefield* current, const Source* before);
    void Recalculate(int battlefieldID);

    void SlowUpdate();
    void RemoveExpiredSources();
    void Process(const Battlefield& battlefield);

    LayerMask overlapLayerMask; // set by designers: who can be found in a battlefield

    Inject<IUniversalDialer> universalDialer;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;

    // Held by value, so adding or removing one can move the others. Keep an id over such a change,
    // not a reference or pointer to an element.
    std::vector<Battlefield> battlefields;
    std::vector<int> foundIds; // a buffer
    // ResetAllBattlefields empties the list but leaves this as it was, so compare it with the
    // list's size before use.
    size_t currentProcessedBfIndex = 0;
    // Moves on only when PhysicsStep is called.
    SlowUpdateProc slowUpdateProc{{this, &BattlefieldManager::SlowUpdate}, 0.25f, true};
};
