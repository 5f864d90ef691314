#include "Engine/Interface/PointerEvents.h"

#include "Engine/Input/Input.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/CanvasPicture.h"
#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"

#include <algorithm>

namespace
{
// The component as a handler, if it is one that can be called now.
template <class Handler>
Handler* AsHandler(Component& component)
{
    if (!component.IsActiveAndEnabled())
        return nullptr;
    return static_cast<Handler*>(component.Class().Cast(component, KeyOf<Handler>()));
}

template <class Handler>
SceneObject* FindHandler(SceneObject* object)
{
    for (; object; object = object->Parent())
        for (const auto& component : object->Components())
            if (AsHandler<Handler>(*component))
                return object;
    return nullptr;
}

// Calls all handlers of the object.
template <class Handler>
void Tell(const Ref<SceneObject>& object, void (Handler::*operation)(Pointer&), Pointer& pointer)
{
    for (size_t i = 0; object && i < object->Components().size(); ++i)
    {
        Component& component = *object->Components()[i];
        if (Handler* handler = AsHandler<Handler>(component))
            Guarded(component, "a touch", [&] { (handler->*operation)(pointer); });
    }
}

SceneObject* FindPressed(SceneObject* element)
{
    SceneObject* pressed = FindHandler<IPointerDownHandler>(element);
    return pressed ? pressed : FindHandler<IPointerClickHandler>(element);
}

std::string NameOf(const SceneObject* object)
{
    return object ? object->Name() : "";
}

std::optional<int> PurposeOf(const SceneObject* object)
{
    if (object)
        for (const auto& component : object->Components())
            if (const auto* handler = AsHandler<ISlideHandler>(*component))
                return handler->Purpose();
    return {};
}

// While the game runs, sticks and pads are for thumbs that move: a tap on one brings up nothing and does no harm. In a
// menu it may mean a place on the map.
bool IsForMoves(SceneObject* pressed)
{
    return PurposeOf(pressed) && FindHandler<IDragHandler>(pressed) && Time::Scale() > 0.0f;
}

// A finger that rests still trembles a little.
float DragThreshold()
{
    constexpr float pixels = 10.0f;
    constexpr float inches = 0.05f;
    return std::max(pixels, inches * Screen::Dpi());
}
}

SceneObject* PointerEvents::FindElement(Vector2 point, Camera*& camera)
{
    SceneObject* found = nullptr;
    const auto& canvases = Canvas::InOrder();
    for (size_t i = canvases.size(); i-- > 0 && !found;)
        canvases[i]->GetPicture().VisitAt(point,
                                          [&](const Graphic& graphic)
                                          {
                                              found = &graphic.Object();
                                              camera = canvases[i]->Root().GetCamera();
                                              return true;
                                          });
    return found;
}

PointerEvents::PointerEvents()
{
    Input::OnPressed.Add({this, &PointerEvents::Pressed});
    Input::OnMoved.Add({this, &PointerEvents::Moved});
    Input::OnReleased.Add({this, &PointerEvents::Released});
}

PointerEvents::~PointerEvents()
{
    Input::OnPressed.Remove({this, &PointerEvents::Pressed});
    Input::OnMoved.Remove({this, &PointerEvents::Moved});
    Input::OnReleased.Remove({this, &PointerEvents::Released});
}

void PointerEvents::BeginFrame()
{
    if (const float notches = Input::WheelTurn(); notches != 0.0f)
        TurnWheel(notches);
    const double lastFrame = Time::UnscaledNow() - Time::UnscaledDelta(); // who has gone since is heard of only later
    for (Hold& hold : holds)
        if (hold.doubtEnd && lastFrame >= *hold.doubtEnd)
            Begin(hold);
        else if (hold.purpose)
            SlideOn(hold);
}

void PointerEvents::TurnWheel(float notches)
{
    Camera* camera = nullptr;
    const SceneObject* object = FindHandler<IWheelHandler>(FindElement(Input::PointerPosition(), camera));
    if (!object)
        return;
    for (const auto& component : object->Components())
        if (IWheelHandler* handler = AsHandler<IWheelHandler>(*component))
        {
            Guarded(*component, "the wheel", [&] { handler->WheelTurned(notches); });
            return;
        }
}

void PointerEvents::SlideOn(Hold& hold)
{
    if (hold.pressed && !hold.pressed->IsActiveInHierarchy())
        hold.pressed = hold.dragged = nullptr;
    Pointer& pointer = *hold.pointer;
    Camera* camera = nullptr;
    SceneObject* next = FindHandler<ISlideHandler>(FindElement(pointer.position, camera));
    if (!next || hold.pressed == next || PurposeOf(next) != hold.purpose)
        return;
    Tell(hold.pressed, &IPointerUpHandler::PointerUp, pointer);
    pointer.pressCamera = camera;
    hold.clicked = nullptr;
    hold.pressed = hold.dragged = next;
    Tell(hold.pressed, &IPointerDownHandler::PointerDown, pointer);
    Tell(hold.dragged, &IPotentialDragHandler::PotentialDrag, pointer);
}

PointerEvents::Hold* PointerEvents::Find(const Pointer& pointer)
{
    const auto found = std::ranges::find(holds, &pointer, &Hold::pointer);
    return found == holds.end() ? nullptr : &*found;
}

// A tap that may be one too many counts once the finger stays or moves.
void PointerEvents::Pressed(Pointer& pointer)
{
    constexpr double longestTap = 0.25; // seconds
    Hold& hold = holds.emplace_back(Hold{&pointer});
    if (MayBeTooMany(pointer))
        hold.doubtEnd = Time::UnscaledNow() + longestTap;
    else
        Begin(hold);
}

// Whoever taps twice means what lay there the first time, not what the first tap brought up or laid bare. Controls of
// one name are one to the player, such as the triggers of two modes, and so is a list that moves on with each tap.
bool PointerEvents::MayBeTooMany(const Pointer& pointer)
{
    constexpr double quick = 0.5;                                // seconds; who taps as fast hasn't seen what is new
    const float breadth = std::max(40.0f, 0.3f * Screen::Dpi()); // of a finger, in pixels
    std::erase_if(lastPresses, [](const Press& press) { return Time::UnscaledNow() > press.time + quick; });
    const auto last =
        std::find_if(lastPresses.rbegin(), lastPresses.rend(),
                     [&](const Press& press) { return Distance(pointer.position, press.position) <= breadth; });
    if (last == lastPresses.rend())
        return false;
    Camera* camera = nullptr;
    SceneObject* next = FindElement(last->position, camera); // of a list perhaps a gap
    if (NameOf(FindPressed(next)) == last->control || (last->list && last->list == FindHandler<IDragHandler>(next)))
        return false;
    return !IsForMoves(FindPressed(FindElement(pointer.position, camera)));
}

void PointerEvents::Begin(Hold& hold)
{
    Pointer& pointer = *hold.pointer;
    SceneObject* element = FindElement(pointer.pressPosition, pointer.pressCamera);
    hold.pressed = FindPressed(element);
    hold.clicked = FindHandler<IPointerClickHandler>(element);
    hold.dragged = FindHandler<IDragHandler>(element);
    hold.purpose = PurposeOf(hold.pressed.Get());
    hold.doubtEnd.reset();
    if (!IsForMoves(hold.pressed.Get()))
        lastPresses.push_back({Time::UnscaledNow(), pointer.pressPosition, NameOf(hold.pressed.Get()), hold.dragged});
    Tell(hold.pressed, &IPointerDownHandler::PointerDown, pointer);
    Tell(hold.dragged, &IPotentialDragHandler::PotentialDrag, pointer);
}

void PointerEvents::Moved(Pointer& pointer)
{
    Hold* hold = Find(pointer);
    if (hold && hold->doubtEnd)
    {
        if (Distance(pointer.position, pointer.pressPosition) < DragThreshold())
            return;
        Begin(*hold);
    }
    const Ref<SceneObject> dragged = hold ? hold->dragged : nullptr;
    if (!pointer.isDragging)
    {
        if (pointer.usesDragThreshold && Distance(pointer.position, pointer.pressPosition) < DragThreshold())
            return;
        pointer.isDragging = true;

        // Who drags a list does not mean the button under the finger.
        if (dragged && !(dragged == hold->clicked))
            hold->clicked = nullptr;
        Tell(dragged, &IDragBeginHandler::DragBegin, pointer);
    }
    Tell(dragged, &IDragHandler::Drag, pointer);
}

void PointerEvents::Released(Pointer& pointer)
{
    const Hold* found = Find(pointer);
    if (!found)
        return;
    const Hold hold = *found;
    std::erase_if(holds, [&](const Hold& other) { return other.pointer == &pointer; });

    Camera* camera = nullptr;
    SceneObject* element = pointer.isLost ? nullptr : FindElement(pointer.position, camera);
    const bool isClick = hold.clicked && hold.clicked == FindHandler<IPointerClickHandler>(element);
    Tell(hold.pressed, &IPointerUpHandler::PointerUp, pointer);
    if (isClick)
        Tell(hold.clicked, &IPointerClickHandler::PointerClick, pointer);
    if (pointer.isDragging)
        Tell(hold.dragged, &IDragEndHandler::DragEnd, pointer);
}
