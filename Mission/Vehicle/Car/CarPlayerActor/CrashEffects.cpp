#include "Mission/Vehicle/Car/CarPlayerActor/CrashEffects.h"

#include "Engine/Physics/Collision.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"

constexpr float MinSpeedForLightCrash = 3.0f; // metres a second, as the next
constexpr float MinSpeedForHardCrash = 10.0f;
constexpr float RepeatTime = 1.0f; // seconds

void CrashEffects::Show(int otherID, const Collision& collision, IVFXManager& vfxManager, ISoundManager& soundManager)
{
    const double now = Time::Now();
    std::erase_if(lastTimes, [now](const auto& last) { return now - last.second >= RepeatTime; });
    const ContactPoint& contact = collision.contacts.front();
    const float speed = Dot(collision.relativeVelocity, contact.normal);
    if (speed < MinSpeedForLightCrash || !lastTimes.emplace(otherID, now).second)
        return;
    const Vector3 alongSurface = collision.relativeVelocity - contact.normal * speed;
    sparks.Set(contact.point, alongSurface.Normalised() + collision.relativeVelocity);
    vfxManager.EmitEffect(sparks);
    soundManager.Play(speed < MinSpeedForHardCrash ? "Hit/Car/Light" : "Hit/Car/Hard", contact.point, 1.0f);
}
