// Plays mini-games with a finger.

#include "Engine/Input/Input.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"

#include <utility>

namespace
{
// Taps on the treadmill and wherever a lesson points, and leads the light through the lock of a cash machine.
class MiniGamePlayer final : public Component
{
public:
    void Frame() override
    {
        if (const SceneObject* run = Find("Hud/Treadmill/Safe/Run"))
            Tap(*run, TapTime);
        else if (const SceneObject* path = Find("Hud/CashMachine/Safe/Area"))
            Follow(*path);
        else if (const SceneObject* button = Find("Lessons/Tutorial/Touch"))
            Tap(*button, ReadTime);
        else if (const SceneObject* wideButton = Find("Lessons/Tutorial/Wide"))
            Tap(*wideButton, ReadTime);
        else
        {
            LetGo();
            lastTarget = {};
        }
    }

private:
    static constexpr double TapTime = 0.08;    // seconds down, as the next
    static constexpr double ReadTime = 0.3;    // up, before the next lesson
    static constexpr float DragSpeed = 500.0f; // pixels a second
    static constexpr int Finger = 7;

    static const SceneObject* Find(const char* path)
    {
        const SceneObject* object = Scenes::FindObject(path);
        return object && object->IsActiveInHierarchy() ? object : nullptr;
    }

    static Vector2 PlaceOf(const SceneObject& object)
    {
        const auto corners = object.Get<LayoutRect>()->WorldCorners();
        return {(corners[0].x + corners[2].x) / 2.0f, (corners[0].y + corners[2].y) / 2.0f};
    }

    // A mark gets to its place only in the frame in which it appears, and may scroll along with a list.
    void Tap(const SceneObject& button, double pause)
    {
        const Vector2 target = PlaceOf(button);
        const bool stands = Distance(std::exchange(lastTarget, target), target) < 5.0f;
        if (Time::UnscaledNow() < nextTap || (!stands && !isDown))
            return;
        nextTap = Time::UnscaledNow() + (isDown ? pause : TapTime);
        if (isDown)
            return LetGo();
        Input::Press(Finger, target);
        isDown = true;
    }

    void Follow(const SceneObject& path)
    {
        std::vector<Vector2> points;
        for (const auto& part : path.Children())
            if (part->Name().starts_with("Point"))
                points.push_back(PlaceOf(*part));
        if (points.empty())
            return;
        if (!isDown)
        {
            Input::Press(Finger, place = points.front());
            isDown = true;
            next = 1;
            return;
        }
        place += ClampLength(points[next] - place, DragSpeed * Time::UnscaledDelta());
        Input::Move(Finger, place);
        if (Distance(place, points[next]) < 1.0f && next + 1 < points.size())
            ++next;
    }

    void LetGo()
    {
        if (isDown)
            Input::Release(Finger);
        isDown = false;
    }

    double nextTap = 0.0;
    Vector2 lastTarget; // in the last frame
    bool isDown = false;
    Vector2 place;
    size_t next = 0; // point of the path
};
const ComponentClass<MiniGamePlayer> componentClass{"MiniGamePlayer"};
}
