#include "Mission/Camera/ObstacleFader.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Picture/Material.h"
#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Time/Time.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"

#include <algorithm>

static constexpr float FadeSpeed = 5.0f;      // alpha a second
static constexpr float TimeToNextLook = 0.1f; // seconds

static const int fadedColourId = ShaderValues::IdOf("_Color");

static void SetAlone(Renderer& renderer, bool alone)
{
    if (auto* mesh = dynamic_cast<MeshRenderer*>(&renderer))
        mesh->SetAlone(alone);
}

void ObstacleFader::Describe(Fields& fields)
{
    fields("layers", layers)("halfWidth", halfWidth)("alpha", alpha)("fading", fading);
}

void ObstacleFader::Process(const Vector3& eye, const Vector3& head)
{
    if (fading && (toNextLook -= Time::Delta()) <= 0.0f)
    {
        toNextLook = TimeToNextLook;
        Look(eye, head);
    }
    std::erase_if(things,
                  [&](Faded& thing)
                  {
                      if (thing.renderer)
                          Show(thing);
                      return !thing.renderer || (thing.alpha == 1.0f && !thing.isInTheWay);
                  });
}

void ObstacleFader::MakeAllWhole()
{
    for (const Faded& thing : things)
        if (thing.renderer)
            MakeWhole(thing);
    things.clear();
}

void ObstacleFader::Look(const Vector3& eye, const Vector3& head)
{
    for (Faded& thing : things)
        thing.isInTheWay = false;
    const Vector3 way = eye - head;
    const float length = way.Length();
    if (length <= halfWidth)
        return;
    Collider* found[16];
    const auto box =
        QueryShape::Box(head + way * 0.5f, {halfWidth, halfWidth, length * 0.5f}, Quaternion::LookRotation(way));
    const LayerMask alsoLying{layers.bits | 1u << PseudoDynamicObject::LyingLayer};
    const int count = Physics::Overlap(box, found, alsoLying, Triggers::Ignored);
    for (Collider* collider : std::span(found, count))
    {
        // Some things keep their colliders below them.
        SceneObject& object = collider->Object();
        if (!layers.Has(object.Layer()) && !collider->OnRoot<PseudoDynamicObject>())
            continue;
        Renderer* renderer = object.Get<Renderer>();
        if (!renderer && object.Parent())
            renderer = object.Parent()->Get<Renderer>();
        if (!renderer)
            continue;
        Notice(*renderer);
        // With what he holds, and the lamps of a signal.
        for (MeshRenderer* part : renderer->Object().GetAllInChildren<MeshRenderer>())
            Notice(*part);
    }
}

void ObstacleFader::Notice(Renderer& renderer)
{
    const auto known = std::ranges::find(things, &renderer, [](const Faded& thing) { return thing.renderer.Get(); });
    if (known != things.end())
    {
        known->isInTheWay = true;
        return;
    }
    const ShaderValues& values = renderer.Values();
    std::vector<Material*> materials = renderer.SharedMaterials();
    materials.resize(std::max<size_t>(materials.size(), 1));
    things.push_back(
        {&renderer, materials, values.Has(fadedColourId) ? values.GetColour(fadedColourId) : Colour::White});
    for (Material*& material : materials)
        if (!material || material->GetShader() == Material::Standard().GetShader())
            material = fading;
    renderer.SetSharedMaterials(std::move(materials));
    SetAlone(renderer, true);
}

void ObstacleFader::Show(Faded& thing) const
{
    thing.alpha = MoveTowards(thing.alpha, thing.isInTheWay ? alpha : 1.0f, FadeSpeed * Time::Delta());
    if (thing.alpha == 1.0f && !thing.isInTheWay)
        return MakeWhole(thing);
    Colour colour = thing.ownColour;
    colour.a = thing.alpha;
    thing.renderer->Values().SetColour(fadedColourId, colour);
}

// An outline may have come or gone meanwhile, so only what was taken is put back.
void ObstacleFader::MakeWhole(const Faded& thing) const
{
    std::vector<Material*> materials = thing.renderer->SharedMaterials();
    for (size_t i = 0; i < std::min(materials.size(), thing.ownMaterials.size()); ++i)
        if (materials[i] == fading)
            materials[i] = thing.ownMaterials[i];
    thing.renderer->SetSharedMaterials(std::move(materials));
    thing.renderer->Values().SetColour(fadedColourId, thing.ownColour); // the others may have changed meanwhile
    SetAlone(*thing.renderer, false);
}
