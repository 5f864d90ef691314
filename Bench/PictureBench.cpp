#include "Bench/Benchmark.h"

#include "Engine/Data/Templates.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/Mesh.h"
#include "Engine/Picture/ParticleSystem.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Window/Window.h"
#include "Engine/World.h"
#include "Shaders/Weather/WeatherManager.h"

#include <cstdlib>

namespace
{
constexpr int PictureFigureCount = 100;
constexpr int CarCount = 30;

// What the game itself does to draw the city with people and traffic in the streets around the camera. The driver only
// takes the calls: without a graphics chip it would draw on the very core that is measured.
void DrawCity(benchmark::State& state)
{
    setenv("GALLIUM_NOOP", "1", 1);
    const Window window({.isHidden = true});
    World world;
    world.LoadScene("MainLocation");

    SceneObject& eye = SceneObject::Create("Eye");
    eye.SetTag("MainCamera");
    eye.SetPose({-60, 3, -60}, Quaternion::Euler(0, 30, 0));
    eye.Add<Camera>();
    const auto place = [](const char* file, int i, float side) {
        SceneObject::Copy(Templates::Get(file), {-60.0f + side, 0, -50.0f + 2.0f * static_cast<float>(i)}, {});
    };
    for (int i = 0; i < PictureFigureCount; ++i)
        place("Human/Figure", i, i % 2 ? 7.0f : -7.0f);
    for (int i = 0; i < CarCount; ++i)
        place(i % 2 ? "City/ParkedSedan" : "City/ParkedVan", i * 2, i % 3 ? 2.0f : -2.0f);
    // Birds over the street.
    auto& birds = *SceneObject::Copy(Templates::Get("Animals/Bird")).Get<ParticleSystem>();
    birds.SetMesh(&Assets::Get<Mesh>("Animals/Flying"));
    for (int i = 0; i < 20; ++i)
        birds.Emit(Particle{.position = {-60, 8, -40.0f + 2.0f * static_cast<float>(i)}});
    Scenes::FindComponent<WeatherManager>()->target.rainType = RainType::Heavy;
    world.Run(1.0f);

    for (auto _ : state)
        Picture::DrawCameras(Camera::Active());
    state.counters["calls"] = Picture::DrawingCalls();
    state.counters["triangles"] = Picture::DrawnTriangles();
    if (Picture::DrawingCalls() >= 300)
        state.SkipWithError("Too many drawing calls");
}
const Benchmark drawCity{"Drawing the city with 100 figures, 30 cars, rain and birds", DrawCity, nullptr,
                         Goal::Milliseconds(1.0)};
}
