#include "Engine/Objects/ComponentClass.h"
#include "Mission/Battlefield/IBattlefieldManager.h"

// Hears nothing.
class StandinBattlefieldManager final : public Component, public IBattlefieldManager
{
public:
    void RegisterSource(int, BfSourceType, const Vector3&, float) override {}
    void GetBattlefieldMembers(int, std::vector<BattlefieldMemberInfo>&) const override {}
    void ResetAllBattlefields() override {}
    int GetBattlefieldsCount() const override { return 0; }
};
static const ComponentClass<StandinBattlefieldManager> componentClass{"BattlefieldManager", Singleton};
