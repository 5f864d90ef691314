#include "Engine/Animation/AnimationClip.h"

#include "Engine/Animation/SmoothCurve.h"

#include <cmath>

static const AssetClass<AnimationClip> assetClass{"AnimationClip"};

namespace
{
constexpr float FramesPerSecond = 30.0f;
constexpr float LongestClip = 600.0f;

constexpr std::string_view HipsMove = "hipsMove";
constexpr std::string_view TravelMove = "travel";
constexpr std::string_view Turn = "turn";

Quaternion Mix(const Quaternion& a, const Quaternion& b, float t)
{
    const float s = 1.0f - t;
    return {a.x * s + b.x * t, a.y * s + b.y * t, a.z * s + b.z * t, a.w * s + b.w * t};
}
}

void AnimationClip::Describe(Fields& fields)
{
    fields("length", length)("loop", loop)("poses", poses)("tracks", tracks);
}

bool ReadField(const DataValue& value, AnimationClip::Poses& poses, DataReader& reader)
{
    if (!value.IsList())
    {
        reader.Error("must be a list of poses");
        return false;
    }
    float lastTime = 0.0f;
    for (int i = 0; i < value.Size(); ++i)
    {
        const DataReader::Place place(reader, "[" + std::to_string(i) + "]");
        const DataValue pose = value.At(i);
        float time = 0.0f;
        if (!pose.Has("time") || !ReadField(pose["time"], time, reader) || time < lastTime)
        {
            reader.Error("a pose must have its \"time\", not before that of the last one");
            continue;
        }
        lastTime = time;
        for (int k = 0; k < pose.Size(); ++k)
        {
            const std::string& name = pose.KeyAt(k);
            if (name == "time")
                continue;
            const DataReader::Place place(reader, name);
            HumanBone bone;
            Vector3 numbers;
            if (name == Turn)
                ReadField(pose.At(k), numbers.x, reader);
            else if (name == HipsMove || name == TravelMove || FromText(name, bone))
                ReadField(pose.At(k), numbers, reader);
            else
                reader.Error("there is no such bone");

            auto channel = std::find_if(poses.channels.begin(), poses.channels.end(),
                                        [&](const auto& other) { return other.name == name; });
            if (channel == poses.channels.end())
                channel = poses.channels.insert(channel, {name, {}});
            channel->axes[0].push_back({time, numbers.x});
            channel->axes[1].push_back({time, numbers.y});
            channel->axes[2].push_back({time, numbers.z});
        }
    }
    return true;
}

void AnimationClip::Loaded()
{
    if (!(length > 0.0f && length <= LongestClip))
        throw DataError("\"length\" must be above 0 and at most 600 seconds");
    frameCount = static_cast<int>(std::ceil(length * FramesPerSecond)) + 1;

    const auto isBone = [](const Channel& channel)
    {
        HumanBone bone;
        return FromText(channel.name, bone);
    };
    const auto boneCount = std::count_if(poses.channels.begin(), poses.channels.end(), isBone);
    frames.rotations.resize(frameCount * boneCount);
    for (Channel& channel : poses.channels)
        Bake(channel);
    poses = {};
}

template <class Use>
void AnimationClip::ForEachFrame(Channel& channel, bool isLoop, Use use) const
{
    Curve curves[3];
    for (int axis = 0; axis < 3; ++axis)
    {
        std::vector<Curve::Key>& keys = channel.axes[axis];
        if (isLoop && keys.back().time < length)
            keys.push_back({length, keys.front().value});
        curves[axis] = SmoothCurve(std::move(keys), isLoop);
    }
    for (int frame = 0; frame < frameCount; ++frame)
    {
        const float time = length * static_cast<float>(frame) / static_cast<float>(frameCount - 1);
        use(frame, Vector3{curves[0].Evaluate(time), curves[1].Evaluate(time), curves[2].Evaluate(time)});
    }
}

void AnimationClip::Bake(Channel& channel)
{
    const auto append = [](std::vector<Vector3>& list)
    { return [&list](int, const Vector3& value) { list.push_back(value); }; };
    HumanBone bone;
    if (channel.name == HipsMove)
        ForEachFrame(channel, loop, append(frames.hips));
    else if (channel.name == TravelMove)
        ForEachFrame(channel, false, append(frames.travel));
    else if (channel.name == Turn)
        ForEachFrame(channel, false, [&](int, const Vector3& value) { frames.turn.push_back(value.x); });
    else if (FromText(channel.name, bone))
    {
        const size_t index = frames.bones.size();
        const size_t boneCount = frames.rotations.size() / frameCount;
        frames.bones.push_back(static_cast<uint8_t>(bone));
        ForEachFrame(channel, loop,
                     [&](int frame, const Vector3& angles)
                     {
                         Quaternion& rotation = frames.rotations[frame * boneCount + index];
                         rotation = Quaternion::Euler(angles);
                         // Neighbours are kept on the same side, so that they can be mixed without looking.
                         if (frame > 0 && Dot(rotation, frames.rotations[(frame - 1) * boneCount + index]) < 0.0f)
                             rotation = {-rotation.x, -rotation.y, -rotation.z, -rotation.w};
                     });
    }
}

float AnimationClip::ToClipTime(double normalisedTime) const
{
    const double part = loop ? normalisedTime - std::floor(normalisedTime) : std::clamp(normalisedTime, 0.0, 1.0);
    return static_cast<float>(part) * length;
}

float AnimationClip::FrameAt(float time, int& frame) const
{
    const float place = time / length * static_cast<float>(frameCount - 1);
    frame = std::clamp(static_cast<int>(place), 0, frameCount - 2);
    return Clamp01(place - static_cast<float>(frame));
}

void AnimationClip::AddTo(HumanPose& pose, float time, float weight) const
{
    int frame;
    const float t = FrameAt(time, frame);
    const size_t boneCount = frames.bones.size();
    const Quaternion* from = frames.rotations.data() + frame * boneCount;
    const Quaternion* to = from + boneCount;
    for (size_t i = 0; i < boneCount; ++i)
        pose.Add(frames.bones[i], Mix(from[i], to[i], t), weight);

    if (!frames.hips.empty())
    {
        pose.hips += Lerp(frames.hips[frame], frames.hips[frame + 1], t) * weight;
        pose.hipsWeight += weight;
    }
}

AnimationClip::Travel AnimationClip::TravelAt(double normalisedTime) const
{
    int frame;
    const float t = FrameAt(ToClipTime(normalisedTime), frame);
    Travel travel;
    if (!frames.travel.empty())
        travel.move = Lerp(frames.travel[frame], frames.travel[frame + 1], t);
    if (!frames.turn.empty())
        travel.turn = Lerp(frames.turn[frame], frames.turn[frame + 1], t);
    return travel;
}

AnimationClip::Travel AnimationClip::TravelBetween(double from, double to) const
{
    if (frames.travel.empty() && frames.turn.empty())
        return {};
    const Travel start = TravelAt(from);
    Travel end = TravelAt(to);
    if (loop)
    {
        // Whole rounds go straight on; clips that turn are short and don't do several in a frame.
        const auto rounds = static_cast<float>(std::floor(to) - std::floor(from));
        if (!frames.travel.empty())
            end.move += (frames.travel.back() - frames.travel.front()) * rounds;
        if (!frames.turn.empty())
            end.turn += (frames.turn.back() - frames.turn.front()) * rounds;
    }
    const Vector3 move = end.move - start.move;
    return {Quaternion::AngleAxis(-start.turn, Vector3::Up) * move, end.turn - start.turn};
}
