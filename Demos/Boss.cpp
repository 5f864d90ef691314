// The demo "Boss".

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Boss/IBossManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/NPC/INPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"

#include <utility>

namespace
{
// Lets bosses come one after another, and fights them as a good player would: runs when they raise their arms, and
// strikes while they rest.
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
            Press(0.0f, 0.0f);
        }
        if (id != -1)
            return Fight(*living.at(id), guests[next - 1].reach);
        if (next == guests.size() || Time::UnscaledNow() < guests[next].at)
            return;
        Log::Info("{:.2f}: {} comes", Time::UnscaledNow(), guests[next].boss);
        id = bosses.SpawnBoss(guests[next++].boss, place->Position(), place->Rotation());
    }

private:
    template <class T>
    static T& Bean()
    {
        return SceneContext::Instance().GetBean<T>();
    }

    void Press(float forward, float strike)
    {
        Bean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, forward);
        if (std::exchange(isStriking, strike) == strike)
            return;
        Bean<IInputManager>().RaiseInputEvent(InputType::Aim, strike);
        Bean<IInputManager>().RaiseInputEvent(InputType::Shoot, strike);
    }

    void Fight(const IBaseNPCPresenter& boss, float reach)
    {
        if (Bean<ICurrentActorProcessor>().GetCurrentActor() != &Bean<IDefaultPlayerActor>())
            return;
        auto& player = Bean<IPlayerManager>();
        const Vector3 way = (boss.GetTransform().Position() - player.GetPlayerPosition()).Flat();
        const AnimatorState state = boss.GetAnimator().CurrentState();
        if (state.IsTag("SpecialMoveState") && state.normalisedTime < 0.45f)
            return Press(-1.0f, 0.0f);
        const float turn = Angle(player.GetPlayerTransform().Forward(), way);
        if (Time::UnscaledNow() > nextLook && turn > 25.0f)
        {
            nextLook = Time::UnscaledNow() + 1.0;
            player.TeleportPlayer(player.GetPlayerPosition(), Quaternion::LookRotation(way), true);
            Bean<ICameraManager>().ResetCameraToDefaultPosition();
        }
        const bool isNear = way.Length() < reach;
        Press(isNear ? 0.0f : 1.0f, isNear ? 1.0f : 0.0f);
    }

    std::vector<Guest> guests;
    Ref<SceneObject> place;
    size_t next = 0;
    int id = -1;
    double nextLook = 0.0;
    float isStriking = 0.0f;
};
const ComponentClass<BossTour> componentClass{"BossTour"};
}
