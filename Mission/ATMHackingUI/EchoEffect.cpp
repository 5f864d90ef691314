#include "Mission/ATMHackingUI/EchoEffect.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"

#include <cmath>

static const ComponentClass<EchoEffect> componentClass{"EchoEffect"};

void EchoEffect::Describe(Fields& fields)
{
    fields("echoTime", echoTime)("color", color)("size", size)("createTime", createTime);
    fields("maxEchoCount", maxEchoCount)("echoSource", echoSource)("echoTemplate", echoTemplate);
    fields("echoContainer", echoContainer)("minSize", minSize)("maxSize", maxSize);
}

void EchoEffect::Frame()
{
    const double now = Time::UnscaledNow();
    const float range = maxSize - minSize;
    const float wave = range > 0.0f ? static_cast<float>(std::fmod(now, 2.0 * range)) : 0.0f;
    echoSource->SetLocalScale(Vector3::One * (maxSize - std::abs(wave - range)));

    while (!echos.empty() && now > echos.front().createTime + echoTime)
        RemoveOldest();
    for (const EchoElement& echo : echos)
    {
        const float age = static_cast<float>(now - echo.createTime) / echoTime;
        echo.instance->SetLocalScale(echo.beginSize * size.Evaluate(age));
        echo.instance->Get<SpriteImage>()->SetColour(color.Evaluate(age));
    }
    if (now >= nextCreateTime)
        CreateEcho();
}

void EchoEffect::CreateEcho()
{
    SceneObject& echo = myPoolManager->GetFromPool(*echoTemplate);
    echo.SetParent(echoContainer.Get());
    echo.SetPosition(echoSource->Position());
    echos.push_back({&echo, Time::UnscaledNow(), echoSource->LocalScale()});
    nextCreateTime = Time::UnscaledNow() + createTime;
    if (std::ssize(echos) > maxEchoCount)
        RemoveOldest();
}

void EchoEffect::RemoveOldest()
{
    myPoolManager->ReturnToPool(echos.front().instance.Get());
    echos.erase(echos.begin());
}

void EchoEffect::SwitchedOff()
{
    while (!echos.empty())
        RemoveOldest();
}
