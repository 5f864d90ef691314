#include "Engine/Interface/KeyControls.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Log/Log.h"

#include <algorithm>

namespace
{
constexpr const char* KeysConfigFile = "Config/Keys";
constexpr int FirstFinger = 1000; // far from those of real hands

const LayoutRect* FindControl(const std::string& name)
{
    const LayoutRect* found = nullptr;
    for (const Canvas* canvas : Canvas::InOrder())
        canvas->Object().Visit(
            [&](const SceneObject& object)
            {
                if (!found && object.Name() == name && object.IsActiveInHierarchy())
                    found = object.Get<LayoutRect>();
                return !found && object.IsActive();
            });
    return found;
}

const LayoutRect* FindFirstControl(const std::vector<std::string>& names)
{
    for (const std::string& name : names)
        if (const LayoutRect* found = FindControl(name))
            return found;
    return nullptr;
}

Vector2 OnScreen(const Vector3& point, const LayoutRect& element)
{
    const Camera* camera = element.GetCanvas()->Root().GetCamera();
    const Vector3 seen = camera ? camera->WorldToScreen(point) : point;
    return {seen.x, seen.y};
}
}

KeyControls::KeyControls()
{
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
}

KeyControls::~KeyControls()
{
    Input::OnKeyPressed.Remove({this, &KeyControls::Pressed});
    Input::OnKeyReleased.Remove({this, &KeyControls::Released});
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
    if (key->second.staysHeld)
        keysDown.push_back(&key->second);
    HoldFirstControl(key->second);
}

void KeyControls::Update()
{
    std::erase_if(holds,
                  [](const Hold& hold)
                  {
                      const bool isGone = !hold.control || !hold.control->Object().IsActiveInHierarchy();
                      if (isGone)
                          Input::Release(hold.finger);
                      return isGone;
                  });
    if (Input::MouseTravel() != Vector2::Zero)
        for (Hold& hold : holds)
            if (std::ranges::any_of(hold.keys, &Key::followsMouse))
            {
                hold.middle += Input::MouseTravel();
                Drag(hold);
            }
    for (const Key* key : keysDown)
        if (!IsHolding(*key))
            HoldFirstControl(*key);
}

bool KeyControls::IsHolding(const Key& key) const
{
    return std::ranges::any_of(holds,
                               [&](const Hold& hold) { return std::ranges::find(hold.keys, &key) != hold.keys.end(); });
}

void KeyControls::HoldFirstControl(const Key& key)
{
    const LayoutRect* control = FindFirstControl(key.controls);
    if (!control)
        return;
    auto hold = std::ranges::find_if(holds, [=](const Hold& other) { return other.control == control; });
    if (hold == holds.end())
    {
        const auto corners = control->WorldCorners();
        const Vector2 low = OnScreen(corners[0], *control), high = OnScreen(corners[2], *control);
        int finger = FirstFinger;
        while (std::ranges::find(holds, finger, &Hold::finger) != holds.end())
            ++finger;
        holds.push_back({control, finger, (low + high) * 0.5f, (high - low) * 0.5f, {}});
        hold = holds.end() - 1;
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
        Input::Release(hold.finger);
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
