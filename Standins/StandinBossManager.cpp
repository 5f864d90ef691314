#include "Engine/Objects/ComponentClass.h"
#include "Mission/Boss/IBossManager.h"

// There are no bosses.
class StandinBossManager final : public Component, public IBossManager
{
public:
    int SpawnBoss(std::string_view, const Vector3&, const Quaternion&) override { return -1; }
    void RemoveBoss(int) override {}
    void GetPresenters(std::map<int, IBaseNPCPresenter*>& presenters) const override { presenters.clear(); }
    SceneObject* GetTargetTransform(int) const override { return nullptr; }
};
static const ComponentClass<StandinBossManager> componentClass{"BossManager", Singleton};
