#include "Engine/Picture/Shadows.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Picture/Light.h"
#include "Engine/Picture/Renderer.h"

#include <GLES3/gl3.h>

#include <algorithm>

namespace
{
// How far before a place a roof may stand and still throw its shadow there.
constexpr float CasterDistance = 400.0f;
constexpr float SmallestPixels = 8.0f; // of a shadow map that a thing must cover from corner to corner
constexpr float NearShare = 0.14f;

constexpr float FarthestShare = 1.7f;  // where the last shadows fade out, as the shader does it
constexpr float SunAngle = 0.009f;     // in radians; it blurs the shadows of what is far
constexpr float SmallestAngle = 0.02f; // what looks smaller throws no shadow that anybody sees

// The same for a while when the camera moves.
Vector3 PlaceNear(const Vector3& point)
{
    constexpr float distance = 16.0f;
    return {std::round(point.x / distance) * distance, 0.0f, std::round(point.z / distance) * distance};
}

// From where shadows can fall on what a camera sees up to a distance: no edge of its view holds back light that comes
// in there.
Frustum CasterSpace(const Camera& camera, float distance, const Vector3& light)
{
    Frustum space = FrustumOf(camera.ProjectionMatrix() * camera.ViewMatrix());
    const Vector3 forward = camera.Object().Forward();
    space.back() = {-forward, Dot(forward, camera.Object().Position()) + distance};
    for (Plane& plane : space)
        if (Dot(plane.normal, light) > 0.0f)
            plane = {Vector3::Zero, 1.0f};
    return space;
}
}

void Shadows::SetQuality(int newSize, float newReach)
{
    int widest = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &widest);
    size = std::min(newSize, widest / 2); // both maps lie side by side
    reach = newReach;
    texture.reset();
}

void Shadows::Collect(const Camera& camera, const Light& light)
{
    const Quaternion& rotation = light.Object().Rotation();
    const Matrix4 view = Matrix4::FromPose({}, rotation.Inverse());
    for (int i = 0; i < 2; ++i)
    {
        const float radius = i == 0 ? reach * NearShare : reach;
        const Vector3 centre = camera.Object().Position() + camera.Object().Forward() * radius * 0.8f;

        // Moving in whole pixels of the map keeps the edges of shadows still. They are counted from a place nearby,
        // since those far from it wander as the sun turns.
        const float pixel = 2.0f * radius / static_cast<float>(std::max(size, 1));
        const Vector3 seen = view.TransformPoint(centre), start = view.TransformPoint(PlaceNear(centre));
        const float x = start.x + std::floor((seen.x - start.x) / pixel) * pixel;
        const float y = start.y + std::floor((seen.y - start.y) / pixel) * pixel;
        maps[i].matrix = Matrix4::Orthographic(x - radius, x + radius, y - radius, y + radius, seen.z - CasterDistance,
                                               seen.z + CasterDistance) *
                         view;

        maps[i].list.Begin({.eye = camera.Object().Position(),
                            .isShadow = true,
                            .smallest = SmallestPixels * pixel,
                            .sharpness = SmallestAngle,
                            .coarseness = 3.0f * pixel,
                            .farCoarseness = SunAngle});
        maps[i].list.Limit(CasterSpace(camera, i == 0 ? radius : radius * FarthestShare, rotation.Forward()));
        if (size > 0)
            Renderer::CollectSeen(maps[i].matrix, camera.SeenLayers(), maps[i].list);
        maps[i].list.Finish();
    }
}

void Shadows::SetNone()
{
    static const int reachId = ShaderValues::IdOf("_ShadowReach");
    ShaderValues::Global().SetFloat(reachId, 0.0f);
}

void Shadows::Draw()
{
    static const int viewProjection = ShaderValues::IdOf("_ViewProjection"), map = ShaderValues::IdOf("_ShadowMap"),
                     reachId = ShaderValues::IdOf("_ShadowReach");
    static const int matrices[] = {ShaderValues::IdOf("_ShadowNear"), ShaderValues::IdOf("_ShadowFar")};
    if (size <= 0)
        return SetNone();
    if (!texture)
        texture = std::make_unique<RenderTexture>(size * 2, size, RenderTexture::Content::Shadow);

    ShaderValues& global = ShaderValues::Global();
    global.SetTexture(map, nullptr);
    texture->BindTarget();
    glDepthMask(true);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_BLEND);
    glDisable(GL_STENCIL_TEST);

    // The sides that look away from the sun: those it shines on then cannot shade themselves.
    glEnable(GL_CULL_FACE);
    glCullFace(GL_FRONT);
    for (int i = 0; i < 2; ++i)
    {
        glViewport(i * size, 0, size, size);
        global.SetMatrix(viewProjection, maps[i].matrix);
        maps[i].list.DrawOpaque();
        global.SetMatrix(matrices[i], maps[i].matrix);
    }
    glCullFace(GL_BACK);
    global.SetTexture(map, texture.get());
    global.SetVector(reachId, {reach, reach * NearShare, 1.0f / static_cast<float>(size), 0.0f});
}
