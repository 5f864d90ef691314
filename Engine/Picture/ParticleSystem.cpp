/*
 * Sends out small pictures or meshes, moves them and hands them to the draw list. Frame works out
 * how fast the object moves and calls Advance, which ages and moves what lives, removes what is
 * over and then emits what has come due. Particles are built in world space, so they stay behind
 * when the object moves on, and each one made from the shape sets off a burst in the followers.
 * Collect works out how they look from the current view without changing them.
 */
#include "Engine/Picture/ParticleSystem.h"

#include "Engine/Maths/RunGenerator.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/Mesh.h"
#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<ParticleSystem> componentClass{"ParticleSystem"};

namespace
{
constexpr float EarthGravity = 9.81f;
constexpr float PictureRadius = 0.45f; // of a round one, as a share of its size
constexpr float GroundDistance = 5.0f; // metres; what lies farther below an object cuts none of its pictures

// How particles look is not the game's chance: that must not depend on what is drawn.
RunGenerator chance;

// Three numbers from 0 to 1 at a time, in steps that nobody sees.
Vector3 ThreeShares()
{
    // One draw of 32 bits serves for three numbers of 10 bits: 0 stays 0 and 1023 becomes 1.
    const uint32_t bits = chance.Next();
    constexpr uint32_t most = (1 << 10) - 1;
    return Vector3{static_cast<float>(bits & most), static_cast<float>(bits >> 10 & most),
                   static_cast<float>(bits >> 20 & most)} *
           (1.0f / most);
}

Vector3 InsideUnitSphere()
{
    // Points in the corners of the cube are thrown away, not pulled in, which would crowd the
    // diagonals. About half are kept (pi / 6), so it takes two tries on average.
    Vector3 point;
    do
        point = ThreeShares() * 2.0f - Vector3::One;
    while (point.SquaredLength() > 1.0f);
    return point;
}

Vector3 InsideUnitDisc()
{
    Vector3 point;
    do
    {
        point = ThreeShares() * 2.0f - Vector3::One;
        point.z = 0.0f;
    } while (point.SquaredLength() > 1.0f);
    return point;
}

float GroundBelow(const Vector3& place, LayerMask ground)
{
    constexpr float above = 0.5f; // metres; the place may have sunk in a little
    RaycastHit hit;
    // Starts above the place, or a ray from just under the surface could miss it. No ground gives
    // minus infinity, which lifts nothing in ToWorld.
    const bool isNear = ground != LayerMask{} && Physics::Raycast(place + Vector3::Up * above, -Vector3::Up,
                                                                  GroundDistance, hit, ground, Triggers::Ignored);
    return isNear ? hit.point.y : -INFINITY;
}

float Between(const RangedFloat& range, float share)
{
    return range.minValue + (range.maxValue - range.minValue) * share;
}
}

void ParticleSystem::Shape::Describe(Fields& fields)
{
    fields("kind", kind)("radius", radius)("angle", angle)("scale", scale);
}

void ParticleSystem::Describe(Fields& fields)
{
    Renderer::Describe(fields);
    fields("startLifetime", startLifetime)("startSpeed", startSpeed)("startSize", startSize);
    fields("startRotation", startRotation)("speedMultiplier", speedMultiplier)("inheritedSpeed", inheritedSpeed)(
        "startColour", startColour);
    fields("colourOverLife", colourOverLife)("sizeOverLife", sizeOverLife)("gravity", gravity)("drag", drag);
    fields("stretch", stretch)("rate", rate)("burst", burst)("duration", duration)("maxParticles", maxParticles);
    fields("isLooping", isLooping)("isPrewarmed", isPrewarmed)("playsAtOnce", playsAtOnce)("shape", shape);
    fields("mesh", mesh)("followers", followers)("shrinksUntil", shrinksUntil)("groundMask", groundMask);
}

void ParticleSystem::SwitchedOn()
{
    Renderer::SwitchedOn();
    particles.clear();
    isPlaying = false;
    // Start and not Play: systems below look after themselves when they are switched on.
    if (playsAtOnce)
        Start();
}

// Calls action(system) for all active ones on an object and below it.
template <class Action>
static void ForEachSystem(const SceneObject& root, Action action)
{
    root.Visit(
        [&](const SceneObject& object)
        {
            if (!object.IsActiveInHierarchy())
                return false;
            if (auto* system = object.Get<ParticleSystem>())
                action(*system);
            return true;
        });
}

void ParticleSystem::Play()
{
    ForEachSystem(Object(), [](ParticleSystem& system) { system.Start(); });
}

void ParticleSystem::Stop()
{
    // What is in the air lives on: Frame keeps advancing until none are left.
    ForEachSystem(Object(), [](ParticleSystem& system) { system.isPlaying = false; });
}

void ParticleSystem::Start()
{
    isPlaying = true;
    time = due = 0.0f;
    // Keeps a move made while the system rested from counting as speed.
    lastPosition = Object().Position();
    velocity = {};
    Emit(burst);
    // No burst for followers here, as Emit gives them one for each particle. What is set here is
    // the clock for their rate.
    for (const Ref<ParticleSystem>& follower : followers)
        if (follower && follower->rate > 0.0f)
        {
            follower->isPlaying = true;
            follower->time = follower->due = 0.0f;
        }
    // Lives through one duration in steps of 0.1 seconds, to look as if long under way. isPlaying
    // must be set by now, or Advance would emit nothing.
    if (isPrewarmed && isLooping)
        for (float passed = 0.0f; passed < duration; passed += 0.1f)
            Advance(0.1f);
}

// What is the same for all that come at once.
struct ParticleSystem::Source
{
    const Matrix4& toWorld;
    Vector3 right, up, forward;
    float scale;
    float spread; // of a cone, for each metre forward
};

Particle ParticleSystem::MakeParticle(const Source& source) const
{
    Vector3 place, direction = Vector3::Forward;
    if (shape.kind == ShapeKind::Box)
        place = ThreeShares() - Vector3::One * 0.5f;
    else if (shape.kind == ShapeKind::Cone)
    {
        const Vector3 inside = InsideUnitDisc();
        place = inside * shape.radius;
        // The farther out, the more it leans: an angle of 45 degrees makes spread 1, so a particle
        // at the rim flies at 45 degrees and one in the middle straight ahead.
        direction = (inside * source.spread + Vector3::Forward).Normalised();
    }
    else
    {
        const Vector3 inside = InsideUnitSphere();
        place = shape.kind == ShapeKind::Sphere ? inside * shape.radius : Vector3::Zero;
        direction = inside.Normalised();
    }
    const Vector3 shares = ThreeShares();
    Particle particle;
    particle.position = source.toWorld.TransformPoint(place * shape.scale);
    // Turned but not scaled, so a larger object spreads its places wider without speeding up its
    // particles.
    direction = source.right * direction.x + source.up * direction.y + source.forward * direction.z;
    particle.velocity = direction * (Between(startSpeed, shares.x) * speedMultiplier) + velocity * inheritedSpeed;
    particle.rotation.z = startRotation.Random(chance);
    particle.size = Between(startSize, shares.y) * source.scale;
    particle.lifetime = Between(startLifetime, shares.z);
    particle.colour = startColour;
    return particle;
}

void ParticleSystem::Emit(int count)
{
    count = std::min(count, maxParticles - Count());
    if (count <= 0)
        return;
    // Measured once for the whole lot; older particles use the new height from then on.
    groundHeight = GroundBelow(Object().Position(), groundMask);
    const Matrix4& toWorld = Object().WorldMatrix();
    const Quaternion& rotation = Object().Rotation();
    const Source source{toWorld,
                        rotation.Right(),
                        rotation.Up(),
                        rotation.Forward(),
                        toWorld.TransformDirection(Vector3::Up).Length(),
                        shape.kind == ShapeKind::Cone ? std::tan(shape.angle * DegreesToRadians) : 0.0f};
    for (int i = 0; i < count; ++i)
    {
        Emit(MakeParticle(source));
        // A whole burst for each particle: 3 particles and a burst of 4 make 12, as far as the
        // follower has room. They start at the follower's own object, not at the particle.
        for (const Ref<ParticleSystem>& follower : followers)
            if (follower)
                follower->Emit(follower->burst);
    }
}

void ParticleSystem::Emit(const Particle& particle)
{
    if (Count() < maxParticles)
        particles.push_back(particle);
}

void ParticleSystem::Frame()
{
    const float delta = Time::Delta();
    // A halted clock must end here, as the move is divided by delta below.
    if (delta <= 0.0f || (!isPlaying && particles.empty()))
        return;
    if (inheritedSpeed > 0.0f)
        velocity = (Object().Position() - std::exchange(lastPosition, Object().Position())) / delta;
    Advance(delta);
}

void ParticleSystem::Advance(float delta)
{
    for (Particle& particle : particles)
    {
        particle.age += delta;
        particle.velocity.y -= gravity * EarthGravity * delta;
        // Held at 0, since a drag of 20 over 0.1 seconds would give -1 and send the particle back.
        particle.velocity *= std::max(0.0f, 1.0f - drag * delta);
        particle.position += particle.velocity * delta;
    }
    // Comes before emitting, so that the dead make room under maxParticles.
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });

    time += delta;
    if (!isPlaying)
        return;
    // Without looping, nothing is emitted after the duration, but the system counts as playing
    // until its last particle is gone.
    if (isLooping || time <= duration)
    {
        // The fraction is carried over: 25 a second at 0.02 seconds a frame is half a particle, so
        // one comes every second frame.
        due += rate * delta;
        const int whole = TruncateToInt(due);
        due -= static_cast<float>(whole);
        Emit(whole);
    }
    else if (particles.empty())
        isPlaying = false;
}

Bounds ParticleSystem::WorldBounds() const
{
    if (particles.empty())
        return {Object().Position(), {}};
    Bounds bounds{particles.front().position, {}};
    float size = 0.0f;
    for (const Particle& particle : particles)
    {
        bounds.Include(particle.position);
        // The box so far holds just the centres, so the largest size widens it: 0.2 with a stretch
        // of 0.5 at speed 4 counts as 0.6.
        size = std::max(size, particle.size * (1.0f + stretch * particle.velocity.Length()));
    }
    bounds.extents += Vector3::One * size;
    return bounds;
}

Matrix4 ParticleSystem::ToWorld(const Particle& particle, const DrawList::View& view) const
{
    const float growth = sizeOverLife.Keys().empty() ? 1.0f : sizeOverLife.Evaluate(particle.age / particle.lifetime);
    // Beyond shrinksUntil it grows with the distance and so keeps its size on the screen: 40
    // metres away with a limit of 20, it is drawn twice as large.
    const float size = particle.size * growth * std::max(1.0f, Distance(particle.position, view.eye) / shrinksUntil);
    if (mesh)
        return Matrix4::FromPose(particle.position, Quaternion::Euler(particle.rotation), Vector3::One * size);
    if (stretch <= 0.0f)
    {
        Vector3 place = particle.position;
        // Lifts the round picture until it rests on the ground: with size 1 its middle stays at
        // least 0.45 above.
        place.y = std::max(place.y, groundHeight + PictureRadius * size);
        return Matrix4::FromPose(place, view.rotation * Quaternion::Euler(0.0f, 0.0f, particle.rotation.z),
                                 Vector3::One * size);
    }
    const Vector3 along = particle.velocity.Normalised();
    const Vector3 sight = view.isFlat ? view.rotation.Forward() : particle.position - view.eye;
    // What is left of sight without its part along the flight: along (0, 1, 0) and sight (0, -3,
    // 4) give (0, 0, 4). The picture keeps its length on the path and turns about it towards the
    // viewer.
    const Vector3 towards = Cross(Cross(along, sight), along);
    return Matrix4::FromPose(particle.position, Quaternion::LookRotation(towards, along),
                             {size, size * (1.0f + stretch * particle.velocity.Length()), size});
}

void ParticleSystem::Collect(DrawList& list) const
{
    static const int colourId = ShaderValues::IdOf("_Color");
    Material* material = SharedMaterial();
    // The stock material is for the plain quad; a mesh without a material is handed on with none.
    if (!material && !mesh)
        material = &Assets::Get<Material>("Materials/Particle");
    for (const Particle& particle : particles)
    {
        Colour colour = particle.colour;
        if (!colourOverLife.keys.empty())
            colour = colour * colourOverLife.Evaluate(particle.age / particle.lifetime);
        list.Add({.mesh = mesh ? mesh : &Mesh::Quad(),
                  .material = material,
                  .toWorld = ToWorld(particle, list.GetView()),
                  .values = &values},
                 {{colourId, {colour.r, colour.g, colour.b, colour.a}}});
    }
}
