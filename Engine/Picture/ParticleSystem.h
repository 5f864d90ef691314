#pragma once

#include "Engine/Maths/Curve.h"
#include "Engine/Maths/Ranges.h"
#include "Engine/Picture/DrawList.h"
#include "Engine/Picture/Renderer.h"

#include <span>
#include <vector>

class Mesh;

struct Particle
{
    Vector3 position; // in the world
    Vector3 velocity;
    Vector3 rotation; // Euler angles; pictures only turn about z
    float size = 1.0f;
    float lifetime = INFINITY; // in seconds
    float age = 0.0f;
    Colour colour;
};

// Many small pictures or meshes that fly: smoke, sparks, rain, birds.
class ParticleSystem final : public Renderer
{
public:
    // Where particles begin, around the object. They fly away from its middle, for a cone along +z, for a box along +z.
    NAMED_MEMBER_ENUM(ShapeKind, Point = 0, Sphere = 1, Box = 2, Cone = 3)

    struct Shape
    {
        ShapeKind kind = ShapeKind::Point;
        float radius = 1.0f;
        float angle = 25.0f; // of a cone, in degrees
        Vector3 scale = Vector3::One;

        void Describe(Fields& fields);
    };

    // Starts anew with all systems below, or stops them; particles under way live on.
    void Play();
    void Stop();

    // Until it is stopped, or until its time and the last particle are over.
    bool IsPlaying() const { return isPlaying; }

    // At once, also when it isn't playing.
    void Emit(int count);
    void Emit(const Particle& particle);

    // Those alive. They may be changed.
    std::span<Particle> Particles() { return particles; }
    int Count() const { return static_cast<int>(particles.size()); }
    void Clear() { particles.clear(); }

    // What new particles get.
    const RangedFloat& StartLifetime() const { return startLifetime; }
    const RangedFloat& StartSpeed() const { return startSpeed; }
    const RangedFloat& StartSize() const { return startSize; }
    float SpeedMultiplier() const { return speedMultiplier; }
    void SetStartLifetime(float seconds) { startLifetime = {seconds, seconds}; }
    void SetStartSpeed(float speed) { startSpeed = {speed, speed}; }
    void SetStartSize(float size) { startSize = {size, size}; }
    Shape& EmissionShape() { return shape; }

    // Begins as if it had played for one round already.
    bool IsPrewarmed() const { return isPrewarmed; }

    // None shows pictures.
    void SetMesh(Mesh* newMesh) { mesh = newMesh; }

    Bounds WorldBounds() const override;
    void Collect(DrawList& list) const override;

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void Frame() override;

private:
    void Start();
    struct Source;
    Particle MakeParticle(const Source& source) const;
    void Advance(float delta);
    Matrix4 ToWorld(const Particle& particle, const DrawList::View& view) const;

    RangedFloat startLifetime{1.0f, 1.0f};
    RangedFloat startSpeed{1.0f, 1.0f};
    RangedFloat startSize{0.2f, 0.2f};
    RangedFloat startRotation;
    float speedMultiplier = 1.0f;
    float inheritedSpeed = 0.0f; // share of the object's own speed
    Colour startColour;
    Gradient colourOverLife;
    Curve sizeOverLife;
    float gravity = 0.0f;          // share of the earth's
    float drag = 0.0f;             // share of the speed lost a second
    float stretch = 0.0f;          // length added for each metre a second, such as for sparks and rain
    float shrinksUntil = INFINITY; // metres from the eye; beyond, it looks as large as there
    float rate = 10.0f;            // particles a second
    int burst = 0;                 // particles at the start
    float duration = 5.0f;         // seconds of emission
    int maxParticles = 500;
    LayerMask groundMask; // no picture sinks into what lies on these layers below the object and would cut it
    bool isLooping = true;
    bool isPrewarmed = false;
    bool playsAtOnce = true; // when the object is activated
    Shape shape;
    Mesh* mesh = nullptr;
    std::vector<Ref<ParticleSystem>> followers; // each new particle sets off a burst of these; streams begin with it

    std::vector<Particle> particles;
    float time = 0.0f;
    float groundHeight = -INFINITY; // below the object when it last emitted
    float due = 0.0f;               // particles that the rate has brought up but that are not a whole one yet
    bool isPlaying = false;
    Vector3 lastPosition; // of the object, while it plays
    Vector3 velocity;
};
