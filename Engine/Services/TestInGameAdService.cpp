#include "Engine/Services/TestInGameAdService.h"

#include "Engine/Input/Input.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Services/AdService.h"
#include "Engine/Time/Time.h"

static const ComponentClass<AdPlacement> componentClass{"AdPlacement"};

namespace
{
constexpr float FarthestAd = 25.0f; // metres
constexpr float SecondsToSeeAd = 1.0f;
constexpr float LargestTapMiss = 0.08f; // from the middle of the surface, as a part of the screen
}

std::unique_ptr<InGameAdService> InGameAdService::Create(const AdServiceSettings& settings)
{
    if (settings.form == AdServiceSettings::Form::Test)
        return std::make_unique<TestInGameAdService>();
    return nullptr;
}

void TestInGameAdService::Start(Camera&, Impression newImpression)
{
    impression = std::make_shared<const Impression>(std::move(newImpression));
    currentImpression = impression;
}

bool TestInGameAdService::IsPlacement(const SceneObject& element) const
{
    return element.Get<AdPlacement>();
}

void TestInGameAdService::HandleInteractions()
{
    if (!Input::WasPressed() || !Camera::Main())
        return;
    const Vector3 point =
        Camera::Main()->ScreenToViewport(Vector3(Input::PointerPosition().x, Input::PointerPosition().y, 0.0f));
    for (AdPlacement* placement : Scenes::FindComponents<AdPlacement>())
    {
        const Vector3 middle = Camera::Main()->WorldToViewport(placement->Object().Position());
        if (placement->IsSeen() && std::hypot(middle.x - point.x, middle.y - point.y) < LargestTapMiss)
            placement->Tap();
    }
}

bool AdPlacement::IsSeen() const
{
    const Camera* camera = Camera::Main();
    if (!camera)
        return false;
    const Vector3 way = Object().Position() - camera->Object().Position();
    const Vector3 place = camera->WorldToViewport(Object().Position());
    return way.Length() < FarthestAd && Dot(way, Object().Forward()) > 0.0f && place.z > 0.0f && place.x > 0.0f &&
           place.x < 1.0f && place.y > 0.0f && place.y < 1.0f;
}

void AdPlacement::Tap()
{
    Log::Info("The player taps the advertisement {}", Object().Name());
}

void AdPlacement::Frame()
{
    const auto impression = TestInGameAdService::currentImpression.lock();
    if (isPaid || !impression)
        return;
    seenSeconds = IsSeen() ? seenSeconds + Time::Delta() : 0.0f;
    if (seenSeconds < SecondsToSeeAd)
        return;
    isPaid = true;
    (*impression)("USD", 0.0021);
}
