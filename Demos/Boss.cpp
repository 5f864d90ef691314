// The demo "Boss".

#include "Bindero/Core/SceneContext.h"
#include "Demos/Bean.h"
#include "Demos/Fighter.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Boss/IBossManager.h"

namespace
{
// Lets bosses come one after another, and fights them.
class BossTour final : public Component
{
public:
    struct Guest
    {
        float at = 0.0f; // seconds of real time since the start, or when the one before is beaten
        std::string boss;
        float reach = 2.0f; // of what the player fights it with, in metres

        void Describe(Fields& fields) { fields("at", at)("boss", boss)("reach", reach); }
    };

    void Describe(Fields& fields) override { fields("guests", guests)("place", place); }

    void Frame() override
    {
        if (!SceneContext::Exists())
            return;
        auto& bosses = Bean<IBossManager>();
        std::map<int, IBaseNPCPresenter*> living;
        bosses.GetPresenters(living);
        if (id != -1 && !living.contains(id))
        {
            Log::Info("{:.2f}: {} is beaten", Time::UnscaledNow(), guests[next - 1].boss);
            id = -1;
            fighter.Rest();
        }
        if (id != -1)
            return fighter.AttackBoss(*living.at(id), guests[next - 1].reach);
        if (next == guests.size() || Time::UnscaledNow() < guests[next].at)
            return;
        Log::Info("{:.2f}: {} comes", Time::UnscaledNow(), guests[next].boss);
        id = bosses.SpawnBoss(guests[next++].boss, place->Position(), place->Rotation());
    }

private:
    std::vector<Guest> guests;
    Ref<SceneObject> place;
    size_t next = 0;
    int id = -1;
    Fighter fighter;
};
const ComponentClass<BossTour> componentClass{"BossTour"};
}
