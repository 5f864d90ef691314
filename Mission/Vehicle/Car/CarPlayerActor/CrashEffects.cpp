#include "Mission/Vehicle/Car/CarPlayerActor/CrashEffects.h"

#include "Engine/Physics/Collision.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"

#include <algorithm>
#include <utility>

constexpr float MinSpeedForLightCrash = 3.0f; // metres a second, as the next
constexpr float MinSpeedForHardCrash = 10.0f;
constexpr float RepeatTime = 1.0f; // seconds

void CrashEffects::Show(int otherID, const Collision& collision, IVFXManager& vfxManager, ISoundManager& soundManager)
{
    const double now = Time::Now();
    std::erase_if(crashes, [now](const auto& crash) { return now - crash.second.time >= RepeatTime; });
    const ContactPoint& contact = collision.contacts.front();
    const float speed = Dot(collision.relativeVelocity, contact.normal);
    if (speed < MinSpeedForLightCrash || !crashes.emplace(otherID, Crash{now}).second)
        return;
    const Vector3 alongSurface = collision.relativeVelocity - contact.normal * speed;
    sparks.Set(contact.point, alongSurface.Normalised() + collision.relativeVelocity);
    vfxManager.EmitEffect(sparks);
    soundManager.Play(speed < MinSpeedForHardCrash ? "Hit/Car/Light" : "Hit/Car/Hard", contact.point, 1.0f);
}

float CrashEffects::CountSpeed(int otherID, float speed)
{
    const auto crash = crashes.find(otherID);
    if (otherID == -1 || crash == crashes.end()) // scenery, or too light to be seen
        return speed;
    float& hardest = crash->second.hardest;
    return speed - std::exchange(hardest, std::max(hardest, speed));
}
