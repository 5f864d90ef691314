// The demo "Flight".

#include "Bindero/Core/SceneContext.h"
#include "Common/Input/IInputManager.h"
#include "Demos/Bean.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/IPlayerActor.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
// Flies the aircraft that the player is in, with the sticks that the player has, and lands it.
class FlightTour final : public Component
{
public:
    void Describe(Fields& fields) override { fields("way", way)("glideFrom", glideFrom); }

    void Frame() override
    {
        auto* player = SceneContext::Find<IPlayerManager>();
        if (!player || !player->IsPlayerCarDrive())
            return;
        const SceneObject& seat = player->GetPlayerTransform();
        const float speed = player->GetPlayerVelocity().Length();
        if (Time::UnscaledNow() >= nextReport)
        {
            nextReport = Time::UnscaledNow() + 1.0;
            const Vector3 place = seat.Position();
            Log::Info("{:.0f}: at {:.0f} km/h, at {:.0f} {:.1f} {:.0f}", Time::UnscaledNow(), speed * 3.6f, place.x,
                      place.y, place.z);
        }
        if (next < static_cast<int>(way.size()))
            return FlyTo(*way[next], seat);
        Brake(speed);
    }

private:
    static IInputManager& Input() { return Bean<IInputManager>(); }

    // By leaning, and with the nose up or down.
    void FlyTo(const SceneObject& place, const SceneObject& seat)
    {
        constexpr float steepest = 20.0f; // degrees, as the others
        constexpr float mostLean = 27.0f;
        constexpr float fullStick = 8.0f;
        constexpr float near = 20.0f; // metres

        const Vector3 to = place.Position() - seat.Position();
        const float aside = Angle(seat.Forward().Flat(), to.Flat()) * Sign(Dot(seat.Right(), to));
        const float lean = -std::asin(seat.Right().y) * RadiansToDegrees;
        const float nose = std::asin(seat.Forward().y) * RadiansToDegrees;
        const float slope = std::atan2(to.y, to.Flat().Length()) * RadiansToDegrees;
        const auto stick = [](float wanted, float is) { return std::clamp((wanted - is) / fullStick, -1.0f, 1.0f); };
        Input().RaiseInputEvent(InputType::HorizontalMove, stick(std::clamp(aside, -mostLean, mostLean), lean));
        Input().RaiseInputEvent(InputType::VerticalMove, -stick(std::clamp(slope, -steepest, steepest), nose));
        Input().RaiseInputEvent(InputType::VerticalHelicopter, next < glideFrom ? 1.0f : 0.0f);
        if (to.Flat().Length() < near)
            ++next;
    }

    void Brake(float speed)
    {
        const bool isOnGround = Bean<ICurrentActorProcessor>().GetCurrentActor()->IsOnGround();
        Input().RaiseInputEvent(InputType::HorizontalMove, 0.0f);
        Input().RaiseInputEvent(InputType::VerticalMove, isOnGround ? 0.0f : 0.2f);
        Input().RaiseInputEvent(InputType::VerticalHelicopter, speed > 1.0f ? -1.0f : 0.0f);
        if (speed > 1.0f || !isOnGround)
            return;
        Log::Info("It stands");
        Input().RaiseInputEvent(InputType::Interact, 1.0f);
        Input().RaiseInputEvent(InputType::Interact, 0.0f);
    }

    // Set by designers
    std::vector<Ref<SceneObject>> way; // the last is where it touches down
    int glideFrom = 0;                 // without throttle after so many of these

    int next = 0;
    double nextReport = 0.0;
};
const ComponentClass<FlightTour> componentClass{"FlightTour"};
}
