#pragma once

#include "Engine/Data/Assets.h"
#include "Global/VFX/BaseVFXRendererController.h"

#include <vector>

class IPoolManager;

// An effect as designers define it, and its instances. The kinds of effects differ in where they put an instance.
class BaseVFX : public Asset
{
public:
    const std::string& Type() const { return effectType; }

    // Effects with a lifetime want UpdateEffect in each frame.
    bool NeedUpdate() const { return lifeTime > 0.0f; }

    // Makes some instances ahead of need.
    void Init(IPoolManager& pool);

    // Forgets the pool and the instances. No request may come until the next Init.
    void DeInit();

    virtual void EmitEffect(const VFXParameters& parameters);
    virtual void PlayEffect(const VFXParameters& parameters);
    void StopEffect(const VFXParameters& parameters);
    void UpdateEffect();

    void Describe(Fields& fields) override;

protected:
    struct VFXInstanceInfo
    {
        int key = 0;
        Ref<BaseVFXRendererController> rendererController;
        double startTime = -1.0; // game time of the last request
    };

    virtual BaseVFXRendererController& CreateVFXInstance(const VFXParameters& parameters);

    using Request = void (BaseVFXRendererController::*)(const VFXParameters&);
    void Show(const VFXParameters& parameters, Request request);
    void ShowAt(const Vector3& position, const VFXParameters& parameters, Request request);
    void ShowAt(const Vector3& position, const Vector3& direction, const VFXParameters& parameters, Request request);
    void ShowOn(SceneObject* parent, const Vector3& offset, const VFXParameters& parameters, Request request);

private:
    int CreateInstanceKey(int identificator) const { return singleton ? 0 : identificator; }
    static constexpr size_t MostInstances = 50; // of an effect that is shown anew each time

    VFXInstanceInfo* Find(int key);
    VFXInstanceInfo* TakeOldest();
    void ForgetDestroyed();
    VFXInstanceInfo& GetInstanceInfo(const VFXParameters& parameters);
    void Show(VFXInstanceInfo& info, const VFXParameters& parameters, Request request);
    void StopEffect(int instanceKey);

    // Set by designers
    std::string effectType = "None";
    int initPoolCount = 5;
    bool singleton = false;   // one instance, whoever asks
    bool oneshot = false;     // a stopped instance goes back to the pool
    bool instantiate = false; // an instance for each request; needs oneshot and a lifetime
    float lifeTime = -1.0f;   // seconds after the last request; -1 until it is stopped
    Ref<BaseVFXRendererController> rendererControllerTemplate;

    IPoolManager* poolManager = nullptr;
    std::vector<VFXInstanceInfo> existingInstances;
    std::vector<int> stopList;
};
