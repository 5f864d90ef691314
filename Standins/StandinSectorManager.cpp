/*
 * Puts each position in sector 0 and reports that sector as active, so nothing is ever out of
 * range by sector. Centres and distances are zero, and tracked objects and listeners are ignored
 * because the active set can't change.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/SectorManager/ISectorManager.h"

// The city is one sector, which is always alive.
class StandinSectorManager final : public Component, public ISectorManager
{
public:
    bool IsInActiveSector(const Vector3&) const override { return true; }
    int GetSector(const Vector3&) const override { return 0; }
    int GetSectorCount() const override { return 1; }
    void GetAroundSectors(int, std::vector<int>& sectors) const override
    {
        // Adds to what the caller has collected and avoids a duplicate: {5} becomes {5, 0}, while
        // {0} stays as it is.
        if (std::ranges::find(sectors, 0) == sectors.end())
            sectors.push_back(0);
    }
    // Replaces the content, unlike GetAroundSectors: {5} becomes {0}.
    void GetAllActiveSectors(std::vector<int>& sectors) const override { sectors = {0}; }
    Vector3 GetDynamicWorldCenter() const override { return {}; }
    float DistanceBetweenSectors(int, int) const override { return 0.0f; }
    Vector3 GetSectorCenter(int) const override { return {}; }
    void AddAdditionalTrackTransform(SceneObject&) override {}
    void RemoveAdditionalTrackTransform(SceneObject&) override {}
    void UpdateActiveSectorsNow() override {}
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
};
static const ComponentClass<StandinSectorManager> componentClass{"SectorManager", Singleton};
