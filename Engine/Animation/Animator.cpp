#include "Engine/Animation/Animator.h"

#include "Engine/Animation/AnimationSystem.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Rigidbody.h"

#include <cmath>
#include <utility>

static const ComponentClass<Animator> componentClass{"Animator"};

namespace
{
constexpr float TakeOverTime = 0.15f; // seconds, as the next
constexpr float PoseBlendTime = 0.25f;

constexpr HumanBone targetBones[] = {HumanBone::Hips,      HumanBone::Hips,     HumanBone::LeftFoot,
                                     HumanBone::RightFoot, HumanBone::LeftHand, HumanBone::RightHand};

AnimatorState StateOfPlay(const AnimatorLayerInfo& layer, const AnimatorLayer::Play& play)
{
    const AnimatorStateInfo& state = layer.states[play.state];
    return {state.nameHash, state.tagHash, static_cast<float>(play.time), play.length};
}
}

void Animator::Describe(Fields& fields)
{
    fields("controller", startController)("avatar", avatar)("updateMode", updateMode)("speed", speed);
    fields("rootMotion", rootMotion);
}

// Running

void Animator::SwitchedOn()
{
    EnsureRunning();
    AnimationSystem::Add(*this);
}

void Animator::SwitchedOff()
{
    AnimationSystem::Remove(*this);
    if (!Object().IsActiveInHierarchy())
        isRunning = false;
}

bool Animator::EnsureRunning()
{
    // Others may speak to this animator before it is switched on itself.
    if (!isRunning && Object().IsActiveInHierarchy())
        Restart();
    return isRunning && controller;
}

void Animator::Restart()
{
    isRunning = true;
    wasFree = false;
    if (!isControllerSet)
        controller = startController;
    match.state = -1;
    bodyVelocity = {};
    parameters.clear();
    layers.clear();
    if (!controller || !controller->Machine())
        return;
    const AnimatorController& machine = *controller->Machine();
    for (const AnimatorController::Parameter& parameter : machine.Parameters())
        parameters.push_back(parameter.value);
    layers.resize(machine.Layers().size());
    for (size_t i = 0; i < layers.size(); ++i)
        layers[i].Start(machine.Layers()[i]);
    if (bones.empty())
        FindBones();
    for (int slot = 0; slot < machine.SlotCount(); ++slot)
        if (const AnimationClip* clip = controller->ClipAt(slot))
            fields.Bind(Object(), *clip);
}

void Animator::SetController(AnimatorController* newController)
{
    // Who gets into a seat or out of it is elsewhere at once.
    if (wasFree && !Object().Parent())
        BlendFromPose();
    fields.Release();
    controller = newController;
    isControllerSet = true;
    isRunning = false;
    EnsureRunning();
}

void Animator::SetAvatar(Avatar* newAvatar)
{
    avatar = newAvatar;
    Rebind();
}

void Animator::Rebind()
{
    fields.Release();
    FindBones();
}

void Animator::BlendFromPose()
{
    oldPose.clear();
    for (const Ref<SceneObject>& bone : bones)
        oldPose.push_back(bone ? BonePose{bone->LocalPosition(), bone->LocalRotation()} : BonePose{});
    blendTimeLeft = PoseBlendTime;
}

void Animator::FindBones()
{
    bones.clear();
    blendTimeLeft = 0.0f;
    if (!avatar)
        return;
    for (const Avatar::Bone& bone : avatar->Bones())
        bones.push_back(FindBelow(Object(), bone.object));
}

SceneObject* Animator::Bone(HumanBone bone) const
{
    if (bones.empty())
        const_cast<Animator*>(this)->FindBones();
    for (size_t i = 0; i < bones.size(); ++i)
        if (avatar->Bones()[i].bone == bone)
            return bones[i].Get();
    return nullptr;
}

// Parameters

float* Animator::Parameter(int hash)
{
    const int index = EnsureRunning() ? controller->Machine()->FindParameter(hash) : -1;
    return index < 0 ? nullptr : &parameters[index];
}

bool Animator::Accepts(float value)
{
    if (std::isfinite(value))
        return true;
    if (!std::exchange(isFaultTold, true))
        Log::Error("{} was given a number that is none", ToText());
    return false;
}

void Animator::SetFloat(int parameter, float value)
{
    if (float* place = Parameter(parameter); place && Accepts(value))
        *place = value;
}

void Animator::SetFloat(int parameter, float value, float dampTime, float delta)
{
    if (dampTime > 0.0f)
    {
        const float old = GetFloat(parameter);
        value = old + (value - old) * (1.0f - std::exp(-delta / dampTime));
    }
    SetFloat(parameter, value);
}

void Animator::SetInteger(int parameter, int value)
{
    SetFloat(parameter, static_cast<float>(value));
}
void Animator::SetBool(int parameter, bool value)
{
    SetFloat(parameter, value);
}
void Animator::SetTrigger(int parameter)
{
    SetFloat(parameter, 1.0f);
}
void Animator::ResetTrigger(int parameter)
{
    SetFloat(parameter, 0.0f);
}

float Animator::GetFloat(int parameter) const
{
    const float* place = const_cast<Animator*>(this)->Parameter(parameter);
    return place ? *place : 0.0f;
}

bool Animator::GetBool(int parameter) const
{
    return GetFloat(parameter) != 0.0f;
}

// Layers and states

AnimatorLayer* Animator::Layer(int index)
{
    return EnsureRunning() && index >= 0 && index < static_cast<int>(layers.size()) ? &layers[index] : nullptr;
}

int Animator::LayerIndex(std::string_view name) const
{
    if (!controller || !controller->Machine())
        return -1;
    const auto& infos = controller->Machine()->Layers();
    const auto found = std::find_if(infos.begin(), infos.end(), [=](const auto& info) { return info.name == name; });
    return found == infos.end() ? -1 : static_cast<int>(found - infos.begin());
}

float Animator::LayerWeight(int index) const
{
    const AnimatorLayer* layer = Layer(index);
    return layer ? layer->weight : 0.0f;
}

void Animator::SetLayerWeight(int index, float weight)
{
    if (AnimatorLayer* layer = Layer(index); layer && Accepts(weight))
        layer->weight = Clamp01(weight);
}

AnimatorState Animator::CurrentState(int index) const
{
    const AnimatorLayer* layer = Layer(index);
    return layer ? StateOfPlay(controller->Machine()->Layers()[index], layer->Current()) : AnimatorState();
}

AnimatorState Animator::ComingState(int index) const
{
    const AnimatorLayer* layer = Layer(index);
    return layer ? StateOfPlay(controller->Machine()->Layers()[index], layer->Coming()) : AnimatorState();
}

bool Animator::IsInTransition(int index) const
{
    const AnimatorLayer* layer = Layer(index);
    return layer && layer->IsInTransition();
}

void Animator::CrossFade(int state, float seconds, int index)
{
    if (AnimatorLayer* layer = Layer(index))
        if (const int found = controller->Machine()->Layers()[index].FindState(state); found >= 0)
            layer->CrossFade(found, seconds);
}

// Each frame

void Animator::Update(float delta)
{
    if (!EnsureRunning())
        return;
    blendTimeLeft = std::max(0.0f, blendTimeLeft - delta);
    const AnimationClip::Travel travel = Blend(delta * speed);
    SolveIK();
    MoveRoot(travel, delta);
    MatchTarget();
    wasFree = !Object().Parent();
}

AnimationClip::Travel Animator::Blend(float delta)
{
    static std::vector<PlayingClip> playing;
    static HumanPose layerPose;
    static HumanPose pose;

    AnimationClip::Travel travel;
    pose.SetToRest();
    const std::vector<AnimatorLayerInfo>& infos = controller->Machine()->Layers();
    for (size_t i = 0; i < layers.size(); ++i)
    {
        playing.clear();
        layers[i].Update(*controller, infos[i], parameters, delta, playing);
        const float weight = i == 0 ? 1.0f : layers[i].weight;
        if (weight <= 0.0f)
            continue;

        layerPose.Clear();
        for (const PlayingClip& play : playing)
        {
            const float time = play.clip->ToClipTime(play.to);
            if (!bones.empty())
                play.clip->AddTo(layerPose, time, play.weight);
            if (!play.clip->Tracks().empty())
            {
                fields.Bind(Object(), *play.clip); // a clip may have been exchanged
                fields.Add(*play.clip, time, play.weight);
            }
            if (i == 0 && rootMotion)
            {
                const AnimationClip::Travel part = play.clip->TravelBetween(play.from, play.to);
                travel.move += part.move * play.travelWeight;
                travel.turn += part.turn * play.travelWeight;
            }
        }
        if (!bones.empty())
            pose.Cover(layerPose, infos[i].mask, weight);
        if (!fields.IsEmpty())
            fields.FinishLayer(weight);
    }
    if (!bones.empty())
        ApplyPose(pose);
    if (!fields.IsEmpty())
        fields.Apply();
    return travel;
}

void Animator::ApplyPose(const HumanPose& pose)
{
    const std::vector<Avatar::Bone>& infos = avatar->Bones();
    for (size_t i = 0; i < bones.size(); ++i)
    {
        SceneObject* object = bones[i].Get();
        if (!object)
            continue;
        const Avatar::Bone& info = infos[i];
        const Quaternion& turn = pose.rotations[static_cast<int>(info.bone)];
        BonePose place{info.bone == HumanBone::Hips ? info.position + pose.hips : info.position,
                       info.isTurned ? info.before * turn * info.rotation : turn};
        if (blendTimeLeft > 0.0f)
        {
            const float old = blendTimeLeft / PoseBlendTime;
            place = {Lerp(place.position, oldPose[i].position, old), Lerp(place.rotation, oldPose[i].rotation, old)};
        }
        object->SetLocalPose(place.position, place.rotation);
    }
}

void Animator::SolveIK()
{
    ik = {};
    const std::vector<AnimatorLayerInfo>& infos = controller->Machine()->Layers();
    for (size_t layer = 0; layer < infos.size(); ++layer)
    {
        if (!infos[layer].ik)
            continue;
        for (size_t i = 0; i < Object().Components().size(); ++i)
        {
            Component& receiver = *Object().Components()[i];
            if (receiver.Class().Has(Callback::AnimatorIK) && receiver.IsActiveAndEnabled())
                Guarded(receiver, "AnimatorIK", [&] { receiver.AnimatorIK(static_cast<int>(layer)); });
        }
    }
    ik.Solve(*this);
}

template <class T>
void Animator::SetIK(T& place, const T& value)
{
    if (Accepts(value))
        place = value;
}

void Animator::SetIKPosition(IKGoal goal, const Vector3& position)
{
    SetIK(Limb(goal).position, position);
}
void Animator::SetIKRotation(IKGoal goal, const Quaternion& rotation)
{
    SetIK(Limb(goal).rotation, rotation);
}
void Animator::SetIKPositionWeight(IKGoal goal, float weight)
{
    SetIK(Limb(goal).positionWeight, weight);
}
void Animator::SetIKRotationWeight(IKGoal goal, float weight)
{
    SetIK(Limb(goal).rotationWeight, weight);
}
void Animator::SetIKHintPosition(IKHint hint, const Vector3& position)
{
    SetIK(Limb(hint).hint, position);
}
void Animator::SetIKHintPositionWeight(IKHint hint, float weight)
{
    SetIK(Limb(hint).hintWeight, weight);
}
void Animator::SetLookAtPosition(const Vector3& position)
{
    SetIK(ik.lookAt, position);
}

void Animator::SetLookAtWeight(float weight, float bodyWeight)
{
    SetIK(ik.lookWeight, weight);
    SetIK(ik.bodyWeight, bodyWeight);
}

// Movement over ground

void Animator::MoveRoot(const AnimationClip::Travel& travel, float delta)
{
    bodyVelocity = {};
    if (!rootMotion || delta <= 0.0f)
        return;
    const Vector3 move = Object().WorldMatrix().TransformDirection(travel.move);
    if (travel.turn != 0.0f)
        Object().Rotate(travel.turn, Vector3::Up);
    const Rigidbody* body = Object().Get<Rigidbody>();
    if (body && !body->IsKinematic())
        bodyVelocity = move / delta;
    else if (!move.IsZero())
        Object().SetPosition(Object().Position() + move);
}

void Animator::SetRootMotion(bool on)
{
    if (rootMotion == on)
        return;
    rootMotion = on;
    const Rigidbody* body = Object().Get<Rigidbody>();
    if (!on || !body)
        return;
    ownVelocity = body->Velocity();
    takeOverTime = TakeOverTime;
}

void Animator::PushBody(float step)
{
    if (!rootMotion || !isRunning)
        return;
    Rigidbody* body = Object().Get<Rigidbody>();
    if (!body || body->IsKinematic())
        return;
    takeOverTime = std::max(0.0f, takeOverTime - step);
    const Vector3 velocity = Lerp(bodyVelocity, ownVelocity, takeOverTime / TakeOverTime);
    body->SetVelocity({velocity.x, body->Velocity().y, velocity.z});
}

void Animator::MatchTarget(const Vector3& position, const Quaternion& rotation, AvatarTarget part,
                           const Vector3& positionWeight, float rotationWeight, float startTime, float endTime)
{
    const AnimatorLayer* layer = Layer(0);
    if (!layer || layer->IsInTransition() || layer->Current().time >= endTime || !Accepts(position))
        return;
    match = {position, rotation, part, positionWeight, rotationWeight, startTime, endTime, layer->Current().state};
}

void Animator::MatchTarget()
{
    if (match.state < 0)
        return;
    const AnimatorLayer::Play& play = layers[0].Current();
    if (play.state != match.state || layers[0].IsInTransition())
    {
        match.state = -1;
        return;
    }
    const auto time = static_cast<float>(play.time);
    const float lastTime = std::max(static_cast<float>(play.lastTime), match.startTime);
    if (time <= match.startTime)
        return;

    // The share of the remaining way that this frame has to make up.
    const float share = time >= match.endTime ? 1.0f : (time - lastTime) / (match.endTime - lastTime);
    SceneObject& object = Object();
    object.SetRotation(Slerp(object.Rotation(), match.rotation, share * match.rotationWeight));
    const SceneObject* bone =
        match.part == AvatarTarget::Root ? nullptr : Bone(targetBones[static_cast<int>(match.part)]);
    const Vector3 missing = match.position - (bone ? bone->Position() : object.Position());
    object.SetPosition(object.Position() + Vector3{missing.x * match.positionWeight.x,
                                                   missing.y * match.positionWeight.y,
                                                   missing.z * match.positionWeight.z} *
                                               share);
    if (time >= match.endTime)
        match.state = -1;
}
