#include "App/DemoPlayer.h"

#include "Engine/Input/Input.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Interface/Text.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"

#include <filesystem>
#include <utility>

namespace
{
// In pixels.
Vector2 CentreOf(const std::string& control)
{
    const SceneObject* object = Scenes::FindObject(control);
    const LayoutRect* rect = object && object->IsActiveInHierarchy() ? object->Get<LayoutRect>() : nullptr;
    if (!rect)
        throw std::runtime_error("There is no control '" + control + "' on the screen");
    const auto corners = rect->WorldCorners();
    const Vector3 centre = (corners[0] + corners[2]) * 0.5f;
    return {centre.x, centre.y};
}

void LookFor(const DemoSight& sight)
{
    std::string shown;
    for (const Text* text : Scenes::FindComponents<Text>())
        if (text->IsActiveAndEnabled())
            shown += "'" + text->GetText() + "' ";
    for (const std::string& text : sight.texts)
        if (shown.find(text) == std::string::npos)
            Log::Error("At {} s the screen doesn't say '{}', only {}", sight.at, text, shown);
    for (const std::string& path : sight.objects)
        if (const SceneObject* object = Scenes::FindObject(path); !object || !object->IsActiveInHierarchy())
            Log::Error("At {} s there is no '{}' to be seen", sight.at, path);
}

// The point reached on a way after a part of its time.
Vector2 PointOn(const std::vector<Vector2>& points, float part)
{
    const float place = Clamp01(part) * static_cast<float>(points.size() - 1);
    const size_t from = static_cast<size_t>(place);
    const size_t to = std::min(from + 1, points.size() - 1);
    return points[from] + (points[to] - points[from]) * (place - static_cast<float>(from));
}
}

DemoPlayer::DemoPlayer(const std::string& name) : name(name), script(DemoScript::Read(name))
{
    Log::SetListener([this](Log::Level level, std::string_view line) { return Watch(level, line); });
}

DemoPlayer::~DemoPlayer()
{
    Log::SetListener(nullptr);
}

bool DemoPlayer::Watch(Log::Level level, std::string_view line)
{
    if (linesSeen == script.log.size() || line.find(script.log[linesSeen]) == std::string_view::npos)
        return true;
    ++linesSeen;
    if (level != Log::Level::Error)
        return true;
    Log::Info("Expected error: {}", line);
    return false;
}

void DemoPlayer::Play()
{
    const double now = Time::UnscaledNow();
    const auto isDue = [&](float at) { return at > last && at <= now; };

    for (const Press& press : held)
        now < press.start + press.input->seconds ? Continue(press) : End(press);
    std::erase_if(held, [&](const Press& press) { return now >= press.start + press.input->seconds; });

    for (const DemoInput& input : script.input)
        if (isDue(input.at))
            Begin(input);

    for (const DemoSight& sight : script.sights)
        if (isDue(sight.at))
            LookFor(sight);

    for (const DemoScreenshot& screenshot : script.screenshots)
        if (isDue(screenshot.at))
        {
            const std::filesystem::path file = ".build/screenshots/" + name + "-" + screenshot.name + ".png";
            std::filesystem::create_directories(file.parent_path());
            Picture::SaveScreenshot(file);
        }
    last = now;
}

void DemoPlayer::Begin(const DemoInput& input)
{
    Press press{&input, {}, Time::UnscaledNow()};
    if (!input.control.empty())
        press.points.push_back(CentreOf(input.control));
    for (const Vector2& point : input.touch)
        press.points.push_back({point.x * Screen::Width(), point.y * Screen::Height()});

    if (!press.points.empty())
        Input::Press(input.finger, press.points[0]);
    if (!input.key.empty())
        Input::PressKey(input.key);
    if (!input.text.empty())
        Input::TypeText(input.text);
    held.push_back(std::move(press));
}

void DemoPlayer::Continue(const Press& press) const
{
    const auto gone = static_cast<float>(Time::UnscaledNow() - press.start);
    if (press.points.size() > 1)
        Input::Move(press.input->finger, PointOn(press.points, gone / press.input->seconds));
}

void DemoPlayer::End(const Press& press)
{
    if (press.points.size() > 1)
        Input::Move(press.input->finger, press.points.back());
    if (!press.points.empty())
        Input::Release(press.input->finger);
    if (!press.input->key.empty())
        Input::ReleaseKey(press.input->key);
}

void DemoPlayer::Check()
{
    // The error names the missing line and must not pass for it.
    const size_t seen = std::exchange(linesSeen, script.log.size());
    if (seen < script.log.size())
        Log::Error("Demo '{}': line {} of {} never came: {}", name, seen + 1, script.log.size(), script.log[seen]);
}
