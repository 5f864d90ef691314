/*
 * Accepts experience and listeners but keeps neither, so level and progress remain 0 however much
 * is added. A listener handed over here is not called back, and removing one needs no earlier
 * AddListener.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/Player/ExpManager/IExpManager.h"

// The player learns nothing.
class StandinExpManager final : public Component, public IExpManager
{
public:
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
    void AddExperience(float) override {}
    void AddExperience(ExperienceGainEventType) override {}
    float GetLevelProgress() const override { return 0.0f; }
    int GetCurrentLevel() const override { return 0; }
};
static const ComponentClass<StandinExpManager> componentClass{"StandinExpManager", Singleton};
