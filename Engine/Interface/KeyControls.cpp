#include "Engine/Interface/KeyControls.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Input/Input.h"
#include "Engine/Input/InputSystem.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/PointerEvents.h"
#include "Engine/Log/Log.h"

#include <algorithm>
#include <utility>

namespace
{
constexpr const char* KeysConfigFile = "Config/Keys";
constexpr int FirstFinger = 1000; // far from those of real hands

// "Accept", or "Offer/Accept".
bool IsCalled(const SceneObject& object, std::string_view name)
{
    const size_t slash = name.find('/');
    if (slash == std::string_view::npos)
        return object.Name() == name;
    if (object.Name() != name.substr(slash + 1))
        return false;
    const SceneObject* above = object.Parent();
    while (above && above->Name() != name.substr(0, slash))
        above = above->Parent();
    return above;
}

Vector2 OnScreen(const Vector3& point, const LayoutRect& element)
{
    const Camera* camera = element.GetCanvas()->Root().GetCamera();
    const Vector3 seen = camera ? camera->WorldToScreen(point) : point;
    return {seen.x, seen.y};
}

// Where it lies on the screen.
Rect PlaceOf(const LayoutRect& control)
{
    const auto corners = control.WorldCorners();
    const Vector2 low = OnScreen(corners[0], control), high = OnScreen(corners[2], control);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// No pop-up lies over it. What does may be the same button of another screen.
bool CanBeTouched(const LayoutRect& control)
{
    Camera* camera = nullptr;
    const SceneObject* top = PointerEvents::FindElement(PlaceOf(control).Centre(), camera);
    while (top && top->Name() != control.Object().Name())
        top = top->Parent();
    return top;
}

const LayoutRect* FindControl(const std::string& name)
{
    const LayoutRect* found = nullptr;
    for (const Canvas* canvas : Canvas::InOrder())
        canvas->Object().Visit(
            [&](const SceneObject& object)
            {
                if (!found && IsCalled(object, name) && object.IsActiveInHierarchy())
                    if (const auto* control = object.Get<LayoutRect>(); control && CanBeTouched(*control))
                        found = control;
                return !found && object.IsActive();
            });
    return found;
}

const LayoutRect* FindFirstControl(const std::vector<std::string>& names, const std::vector<std::string>& exceptions)
{
    for (const std::string& name : names)
        if (std::ranges::find(exceptions, name) == exceptions.end())
            if (const LayoutRect* found = FindControl(name))
                return found;
    return nullptr;
}
}

void KeyControls::Hold::Place()
{
    const Rect place = PlaceOf(*control);
    middle = place.Centre();
    reach = place.Size() * 0.5f;
}

KeyControls::KeyControls()
{
    current = this;
    areShown = false;
    if (!ContentFiles::Exists(KeysConfigFile))
        return;
    try
    {
        Read();
    }
    catch (const DataError& error)
    {
        Log::Error("{}", error.what());
    }
    Input::OnKeyPressed.Add({this, &KeyControls::Pressed});
    Input::OnKeyReleased.Add({this, &KeyControls::Released});
    Input::OnMouseTravelled.Add({this, &KeyControls::MouseTravelled});
    Input::OnPressed.Add({this, &KeyControls::Touched});
}

KeyControls::~KeyControls()
{
    Input::OnKeyPressed.Remove({this, &KeyControls::Pressed});
    Input::OnKeyReleased.Remove({this, &KeyControls::Released});
    Input::OnMouseTravelled.Remove({this, &KeyControls::MouseTravelled});
    Input::OnPressed.Remove({this, &KeyControls::Touched});
    current = nullptr;
}

void KeyControls::Read()
{
    DataReader reader(KeysConfigFile);
    FieldTypeOf<std::map<std::string, Key>>().Read(reader.Parse(), &keys, reader);
    reader.Finish();
}

void KeyControls::Pressed(std::string_view name)
{
    const auto key = keys.find(std::string(name));
    if (key == keys.end() || Input::IsTyping())
        return;
    Show(true);
    if (key->second.staysHeld)
        keysDown.push_back(&key->second);
    HoldFirstControl(key->second, {});
}

void KeyControls::Touched(Pointer& pointer)
{
    if (pointer.id >= 0 && pointer.id < FirstFinger)
        Show(false);
}

void KeyControls::Show(bool show)
{
    if (std::exchange(areShown, show) != show)
        OnShownChanged.Raise();
}

std::string KeyControls::SignOf(const SceneObject& control, Vector2 drag)
{
    for (const auto& [name, key] : current->keys)
        if ((drag == Vector2::Zero || key.drag == drag) &&
            std::ranges::any_of(key.controls, [&](const std::string& called) { return IsCalled(control, called); }))
            return key.sign.empty() ? InputSystem::SignOnKey(name) : key.sign;
    return {};
}

void KeyControls::Update()
{
    std::erase_if(holds,
                  [](const Hold& hold)
                  {
                      const bool isGone = !hold.control || !hold.control->Object().IsActiveInHierarchy() ||
                                          !CanBeTouched(*hold.control);
                      if (isGone)
                          Input::Release(hold.finger);
                      return isGone;
                  });
    for (Hold& hold : holds)
        if (std::ranges::none_of(hold.keys, &Key::followsMouse))
        {
            hold.Place(); // it moves when the window is resized
            Drag(hold);
        }
    for (const Key* key : keysDown)
        if (!IsHolding(*key))
            HoldFirstControl(*key, key->onlyPressed);
}

void KeyControls::MouseTravelled(Vector2 way)
{
    Show(true); // where there is a mouse there are keys
    for (Hold& hold : holds)
        if (std::ranges::any_of(hold.keys, &Key::followsMouse))
        {
            hold.middle += way;
            Drag(hold);
        }
}

bool KeyControls::IsHolding(const Key& key) const
{
    return std::ranges::any_of(holds,
                               [&](const Hold& hold) { return std::ranges::find(hold.keys, &key) != hold.keys.end(); });
}

void KeyControls::HoldFirstControl(const Key& key, const std::vector<std::string>& exceptions)
{
    const LayoutRect* control = FindFirstControl(key.controls, exceptions);
    if (!control)
        return;
    auto hold = std::ranges::find_if(holds, [=](const Hold& other) { return other.control == control; });
    if (hold == holds.end())
    {
        int finger = FirstFinger;
        while (std::ranges::find(holds, finger, &Hold::finger) != holds.end())
            ++finger;
        hold = holds.insert(holds.end(), {.control = control, .finger = finger});
        hold->Place();
        Input::Press(finger, hold->middle);
    }
    hold->keys.push_back(&key);
    Drag(*hold);
}

void KeyControls::Released(std::string_view name)
{
    const auto key = keys.find(std::string(name));
    if (key == keys.end())
        return;
    std::erase(keysDown, &key->second);
    for (size_t i = 0; i < holds.size(); ++i)
    {
        Hold& hold = holds[i];
        if (!std::erase(hold.keys, &key->second))
            continue;
        if (!hold.keys.empty())
            return Drag(hold);
        key->second.followsMouse ? Input::Lose(hold.finger) : Input::Release(hold.finger); // a look is no tap
        holds.erase(holds.begin() + i);
        return;
    }
}

void KeyControls::Drag(const Hold& hold)
{
    Vector2 drag;
    for (const Key* key : hold.keys)
        drag += key->drag;
    Input::Move(hold.finger, hold.middle + ClampLength(drag, 1.0f) * hold.reach);
}
