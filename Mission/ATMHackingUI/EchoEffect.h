#pragma once

#include "Common/Pool/IPoolManager.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Maths/Curve.h"

// An image that pulses and sends out echoes of itself.
class EchoEffect final : public Component
{
public:
    void Init(IPoolManager& poolManager) { myPoolManager = &poolManager; }

    void Frame() override;
    void SwitchedOff() override;
    void Describe(Fields& fields) override;

private:
    struct EchoElement
    {
        Ref<SceneObject> instance;
        double createTime = 0.0;
        Vector3 beginSize;
    };

    void CreateEcho();
    void RemoveOldest();

    // Set by designers
    float echoTime = 1.0f;   // seconds that one lives
    Gradient color;          // over its life
    Curve size;              // the factor over its life
    float createTime = 1.0f; // seconds between two
    int maxEchoCount = 4;
    Ref<SceneObject> echoSource;
    Ref<SceneObject> echoTemplate; // looks like the source
    Ref<SceneObject> echoContainer;
    float minSize = 1.0f; // of the source
    float maxSize = 1.0f;

    IPoolManager* myPoolManager = nullptr; // of the same scene
    std::vector<EchoElement> echos;        // the oldest first
    double nextCreateTime = 0.0;           // unscaled
};
