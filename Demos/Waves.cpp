// Fights without end, in demos.

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/SpawnSystem/INpcGeneratorManager.h"
#include "Mission/SpawnSystem/SpawnData.h"
#include "Mission/SpawnSystem/Wave.h"

#include <algorithm>
#include <utility>

namespace
{
// Sends the next wave of whichever side has nobody left.
class Waves final : public Component
{
public:
    struct Side
    {
        FractionType fraction = FractionType::Police;
        SpawnData* plan = nullptr;

        void Describe(Fields& fields) { fields("fraction", fraction)("plan", plan); }
    };

    void Describe(Fields& fields) override
    {
        fields("at", at)("sides", sides)("places", places)("mostAlive", mostAlive)("mostActing", mostActing);
    }

    void Frame() override
    {
        if (Time::UnscaledNow() < at || !SceneContext::Exists())
            return;
        if (!std::exchange(isUnderWay, true))
            Begin();
        const auto beaten = std::ranges::find_if(sides, [](const Side& side) { return IsBeaten(side.fraction); });
        if (!isComing && beaten != sides.end())
            Send(*beaten);
    }

private:
    static INPCManager& People() { return Bean<INPCManager>(); }
    static INpcGeneratorManager& Generator() { return Bean<INpcGeneratorManager>(); }

    static bool IsBeaten(FractionType fraction)
    {
        const std::vector<int> ids = People().GetNPCIDsByFraction(fraction);
        return std::ranges::none_of(ids, [](int id) { return People().IsNPCAlive(id); });
    }

    void Begin()
    {
        Generator().AddListener<NpcGeneratorIsCompleted>(this, &Waves::Complete);
        Generator().SetSpawnPosition(places);
        Generator().SetMaxNpcCount(mostAlive);
        Generator().Activate();
        People().SetMaxActiveNpc(mostActing);
        People().RemoveAllNotQuestActorNPC();
        Wave::Reset();
        Bean<IPlayerManager>().FreezeHp(true);                   // he looks on
        Bean<IPoliceManager>().ToggleFreezeCriminalPoints(true); // else the policemen go for the player alone
    }

    void Send(const Side& side)
    {
        Wave::Next();
        Log::Info("{:.2f}: Wave {} comes: {}", Time::UnscaledNow(), Wave::Value() + 1, ::ToText(side.fraction));
        Generator().SetGenerator(*side.plan);
        isComing = true;
    }

    void Complete(const NpcGeneratorEventParameters&) { isComing = false; }

    float at = 0.0f; // seconds of real time since the start
    std::vector<Side> sides;
    std::vector<Ref<SceneObject>> places;
    int mostAlive = 12;
    int mostActing = 10;
    bool isUnderWay = false;
    bool isComing = false;
};
const ComponentClass<Waves> componentClass{"Waves"};
}
