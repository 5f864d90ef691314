/*
 * Steers the particles of one system as a flock. Spawn emits them at their places and leaves the
 * flock Idle; UpdateProcess then waits until the player enters the scare bound, after which
 * RunProcess turns the velocities a little on each call. Positions are only read here and left to
 * the particle system to move. Release empties the system, frees the spawn and makes the flock
 * ready for the next one.
 */
#include "Mission/NonInteractiveEnvironment/Flock3D.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Mesh.h"
#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<Flock3D> flockClass{"Flock3D"};

void Flock3D::Describe(Fields& fields)
{
    Settings& s = settings;
    fields("flockPrototype", flockPrototype)("controlledParticleSystem", controlledParticleSystem);
    fields("startSize", startSize)("idleMesh", idleMesh)("runMesh", runMesh)("turnSpeed", s.turnSpeed);
    fields("minSpeed", s.minSpeed)("maxSpeed", s.maxSpeed)("cohesionRadius", s.cohesionRadius);
    fields("cohesionPlayerRadius", s.cohesionPlayerRadius)("separationDistance", s.separationDistance);
    fields("cohesionCoefficient", s.cohesionCoefficient)("alignmentCoefficient", s.alignmentCoefficient);
    fields("separationCoefficient", s.separationCoefficient)("checkNextAnchorDelay", s.checkNextAnchorDelay);
}

std::span<Particle> Flock3D::Animals() const
{
    const std::span<Particle> all = controlledParticleSystem->Particles();
    // The span looks into the system's own particles, so writing through it changes them directly.
    // Of 23 particles only the first 20 are steered.
    return all.first(std::min<size_t>(all.size(), MostAnimals));
}

void Flock3D::Spawn(FlockSpawn& spawn)
{
    controlledParticleSystem->SetMesh(idleMesh);
    nextTimeCheckAnchor = Time::Now() + settings.checkNextAnchorDelay;
    flockSpawn = &spawn;
    currentAnchorIndex = 0;
    center = {};
    for (const Ref<SceneObject>& place : spawn.SpawnPositions())
        if (place)
            controlledParticleSystem->Emit(Particle{
                .position = place->Position(), .rotation = place->EulerAngles(), .size = startSize.Random(chance)});
    // If no place was left, the center stays zero and the next update releases the flock.
    if (!Animals().empty())
        center = Animals().front().position;
    currentState = FlockState::Idle;
    spawn.Occupied = true;
}

void Flock3D::Release()
{
    controlledParticleSystem->Clear();
    if (flockSpawn)
        flockSpawn->Occupied = false;
    flockSpawn = nullptr;
    currentState = FlockState::ReadyForSpawn;
    center = {};
}

void Flock3D::UpdateProcess(const Vector3& playerPosition, const Vector3& playerVelocity)
{
    if (currentState == FlockState::ReadyForSpawn)
        return;
    // This check comes before the anchors are read, since both processes use flockSpawn and the
    // first animal without asking again.
    if (!flockSpawn || Animals().empty()) // the location may have gone
        return Release();
    if (flockSpawn->Anchors().empty())
        return; // it can only sit there
    currentState == FlockState::Idle ? IdleProcess(playerPosition, playerVelocity)
                                     : RunProcess(playerPosition, playerVelocity);
}

static Vector3 FlockHeading(const Vector3& velocity)
{
    return Quaternion::LookRotation(velocity).EulerAngles();
}

void Flock3D::IdleProcess(const Vector3& playerPosition, const Vector3& playerVelocity)
{
    if (!flockSpawn->InScareBound(playerPosition))
        return;
    controlledParticleSystem->SetMesh(runMesh);
    const Vector3 target = flockSpawn->Anchors()[currentAnchorIndex].GetWorldCenter();
    // The player's speed comes on top, so that the flock gets away from a runner: 5 for the player
    // and 15 for maxSpeed make 20.
    const float speed = playerVelocity.Length() + static_cast<float>(settings.maxSpeed);
    for (Particle& animal : Animals())
    {
        animal.velocity = (target - animal.position).Normalised() * speed;
        animal.rotation = FlockHeading(animal.velocity);
    }
    center = Animals().front().position;
    currentState = FlockState::Run;
}

void Flock3D::RunProcess(const Vector3& playerPosition, const Vector3& playerVelocity)
{
    const FlockAnchor& anchor = flockSpawn->Anchors()[currentAnchorIndex];
    // The flock has to be inside the anchor and the delay since the last change has to be over.
    // The reference is bound before the index moves, so the rest of this call still steers by the
    // old anchor.
    if (nextTimeCheckAnchor < Time::Now() && anchor.InBounds(center))
    {
        nextTimeCheckAnchor = Time::Now() + settings.checkNextAnchorDelay;
        // The last anchor leads back to the first: with two of them, 0, 1, 0.
        currentAnchorIndex = (currentAnchorIndex + 1) % flockSpawn->Anchors().size();
    }

    const std::span<Particle> animals = Animals();
    // A frame of 0.02 seconds and a turnSpeed of 10 give 0.2, a fifth of the way to the wanted
    // velocity. The clamp keeps a long frame from overshooting it.
    const float turn = Clamp01(Time::Delta() * static_cast<float>(settings.turnSpeed));
    const auto slowest = static_cast<float>(settings.minSpeed);
    for (size_t i = 0; i < animals.size(); ++i)
    {
        Particle& animal = animals[i];
        // The animals before this one already have their new velocities from this call, so a turn
        // of the leader spreads down the list.
        Vector3 wanted = CalculateVelocity(animals.first(i), animal, playerPosition, playerVelocity);
        wanted = FlockLimitBounds(anchor, animal.position, wanted);
        if (wanted.SquaredLength() < slowest * slowest)
            wanted = wanted.Normalised() * slowest;
        animal.velocity += (wanted - animal.velocity) * turn;
        // Below 0.1 metres a second (0.01 is the square) the old rotation stays, as so small a
        // velocity gives no steady heading.
        if (animal.velocity.SquaredLength() > 0.01f)
            animal.rotation = FlockHeading(animal.velocity);
    }
    center = animals.front().position;
}

// Each animal goes by those before it in the list. The first one leads.
Vector3 Flock3D::CalculateVelocity(std::span<const Particle> lower, const Particle& animal,
                                   const Vector3& playerPosition, const Vector3& playerVelocity) const
{
    Vector3 positions, velocities, away;
    int neighbours = 0, tooNear = 0;
    const auto consider = [&](const Vector3& position, const Vector3& velocity, float radius)
    {
        const Vector3 way = animal.position - position;
        // This is the square of the distance, which is why it is compared with squared radii and
        // needs no root.
        const float distance = way.SquaredLength();
        if (distance >= radius * radius)
            return;
        if (distance > 0.0f && distance < settings.separationDistance * settings.separationDistance)
        {
            // Dividing by the square leaves a push of one over the distance: 0.5 at 2 metres, 0.25
            // at 4. Nearer ones therefore push harder, and the check for zero above prevents a
            // division by zero.
            away += way * (1.0f / distance);
            ++tooNear;
        }
        positions += position;
        velocities += velocity;
        ++neighbours;
    };
    for (const Particle& other : lower)
        consider(other.position, other.velocity, settings.cohesionRadius);
    // The player counts as one more neighbour, with a radius of its own.
    consider(playerPosition, playerVelocity, settings.cohesionPlayerRadius);
    // With nobody near there is no mean to divide by, so the animal keeps its course.
    if (neighbours == 0)
        return animal.velocity;

    const auto fastest = static_cast<float>(settings.maxSpeed);
    const float share = 1.0f / static_cast<float>(neighbours);
    const Vector3 cohesion = ClampLength(positions * share - animal.position, fastest);
    const Vector3 alignment = ClampLength(velocities * share, fastest);
    const Vector3 separation =
        tooNear > 0 ? ClampLength(away * (1.0f / static_cast<float>(tooNear)), fastest) : Vector3::Zero;
    // The weights may push the sum far above the limit, so it is cut once more: an alignment of 10
    // with weight 4 gives 40, which becomes 15 at the default maxSpeed.
    return ClampLength(cohesion * settings.cohesionCoefficient + separation * settings.separationCoefficient +
                           alignment * settings.alignmentCoefficient,
                       fastest);
}

Vector3 Flock3D::FlockLimitBounds(const FlockAnchor& anchor, const Vector3& position, const Vector3& velocity) const
{
    if (anchor.InBounds(position))
        return velocity;
    // Outside the anchor the whole way to its centre is added, so the pull grows with distance. At
    // 30 metres with 6 metres a second towards the centre the sum is 36, cut to the default 15.
    return ClampLength(velocity + anchor.GetWorldCenter() - position, static_cast<float>(settings.maxSpeed));
}
