#include "Engine/Objects/ComponentClass.h"
#include "Mission/BrawlScore/IBrawlScoreManager.h"

// Doesn't count.
class StandinBrawlScoreManager final : public Component, public IBrawlScoreManager
{
public:
    void OnBrawlAction(std::string_view) override {}
    void StopBrawl() override {}
    bool BrawlIsActive() const override { return false; }
    int GetTimeToAggressiveAction() const override { return 0; }
    float GetTimeLeft() const override { return 0.0f; }
    int GetRecordScore() const override { return 0; }
};
static const ComponentClass<StandinBrawlScoreManager> componentClass{"BrawlScoreManager", Singleton};
