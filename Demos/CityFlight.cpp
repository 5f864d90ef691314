// The flying camera of the demo "City".

#include "Engine/Input/Input.h"
#include "Engine/Interface/Interface.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Sky.h"
#include "Engine/Sound/AudioSource.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"

namespace
{
// Goes round the city by itself until somebody takes it: fingers turn it, W, A, S, D, Q and E move it.
class CityFlight final : public Component
{
public:
    struct Place
    {
        Vector3 position;
        Vector3 angles;

        void Describe(Fields& fields) { fields("position", position)("angles", angles); }
    };

    void Describe(Fields& fields) override
    {
        fields("places", places)("secondsBetween", secondsBetween);
        fields.Operation("SetHour", &CityFlight::SetHour);
        fields.Operation("Fly", &CityFlight::Fly);
    }

    void Created() override
    {
        Scenes::Load("MainLocation", SceneLoadMode::Additive);
        Fly();
    }

    void SetHour(float hour)
    {
        if (Sky* sky = Sky::Instance())
        {
            sky->SetHour(hour);
            Log::Info("It is {:.0f} o'clock", sky->Hour());
        }
        if (AudioSource* click = Object().Get<AudioSource>())
            click->Play();
    }

    void Fly() { isFlying = true; }

    void LateFrame() override
    {
        const Vector3 way = KeyDirection();
        Vector2 turn;
        for (const Pointer* finger : Input::Touches())
            if (Interface::ElementsAt(finger->pressPosition).empty())
                turn += finger->delta / static_cast<float>(Screen::Height());
        if (!way.IsZero() || turn.SquaredLength() > 0.0f)
            isFlying = false;

        if (isFlying && !places.empty())
            return Follow();
        Vector3 angles = Object().EulerAngles();
        angles.x = std::clamp(DeltaAngle(0.0f, angles.x) - turn.y * 90.0f, -85.0f, 85.0f);
        Object().SetPose(Object().Position() + Object().Rotation() * way * (Speed * Time::UnscaledDelta()),
                         Quaternion::Euler(angles.x, angles.y + turn.x * 90.0f, 0.0f));
    }

private:
    static constexpr float Speed = 25.0f; // metres a second

    static Vector3 KeyDirection()
    {
        const auto axis = [](const char* less, const char* more)
        { return static_cast<float>(Input::IsKeyDown(more)) - static_cast<float>(Input::IsKeyDown(less)); };
        return {axis("A", "D"), axis("Q", "E"), axis("S", "W")};
    }

    // A smooth line through all places, and round again.
    void Follow()
    {
        const int last = TruncateToInt(time);
        time += Time::UnscaledDelta() / secondsBetween;
        const int count = static_cast<int>(places.size());
        const int at = TruncateToInt(time);
        if (at != last)
            Log::Info("Flies past place {}", at);
        const float t = time - static_cast<float>(at);
        Place near[4];
        for (int i = 0; i < 4; ++i)
        {
            near[i] = places[(at + i + count - 1) % count];
            if (i > 0) // the shorter way round
                near[i].angles.y = near[i - 1].angles.y + DeltaAngle(near[i - 1].angles.y, near[i].angles.y);
        }
        const auto blend = [&](Vector3 Place::*part)
        {
            const Vector3 &a = near[0].*part, &b = near[1].*part, &c = near[2].*part, &d = near[3].*part;
            return (b * 2.0f + (c - a) * t + (a * 2.0f - b * 5.0f + c * 4.0f - d) * (t * t) +
                    (b * 3.0f - a - c * 3.0f + d) * (t * t * t)) *
                   0.5f;
        };
        Object().SetPose(blend(&Place::position), Quaternion::Euler(blend(&Place::angles)));
    }

    std::vector<Place> places;
    float secondsBetween = 7.0f;
    float time = 0.0f;
    bool isFlying = false;
};
const ComponentClass<CityFlight> componentClass{"CityFlight"};
}
