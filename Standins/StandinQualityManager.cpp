/*
 * Passes the quality level to and from Picture and answers the other questions with fixed limits.
 * No level is stored here, so a change made in Picture elsewhere shows at once in
 * GetCurrentConfigIndex. Listeners are dropped, so nobody is told when SetConfig changes the
 * level.
 */
#include "Engine/Maths/Ranges.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/Picture.h"
#include "Global/Performance/IQualityManager.h"

// The levels of the picture, which it forgets.
class StandinQualityManager final : public Component, public IQualityManager
{
public:
    void PostResolved() override {}
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
    int GetConfigsCount() const override { return 4; }
    int GetCurrentConfigIndex() const override { return Picture::QualityLevel(); }
    // The place in this list is the index that SetConfig takes, so 2 means "HIGH". The length must
    // stay equal to GetConfigsCount, which is 4.
    std::vector<std::string> GetAvailableConfigsName() const override { return {"LOW", "MEDIUM", "HIGH", "ULTRA"}; }
    void SetConfig(int index) override { Picture::SetQualityLevel(index); }
    float GetMaxFarClipPlane() const override { return 1000.0f; }
    const std::string& GetCurrentQualityAnalyticId() const override { return analyticId; }
    int GetMaxParkingCarCount() const override { return 10; }
    int GetMaxMovingCarCount() const override { return 10; }
    RangedInt GetMaxNpcInCar() const override { return {1, 2}; }
    int GetMaxActiveNpcCount() const override { return 10; }
    int GetMaxNpcCount() const override { return 20; }
    bool AnimalsSpawnEnabled() const override { return true; }
    void SetBatterySaverMode(bool) override {}

private:
    // Kept as a member because the getter returns a reference, which must outlive the call.
    std::string analyticId = "quality";
};
static const ComponentClass<StandinQualityManager> componentClass{"StandinQualityManager", Singleton};
