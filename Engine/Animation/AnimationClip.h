#pragma once

#include "Engine/Animation/AnimationTrack.h"
#include "Engine/Animation/HumanPose.h"
#include "Engine/Data/Assets.h"

// A movement of a human figure, of objects below the animator, or of both.
//
//     {"class": "AnimationClip", "length": 0.8, "loop": true,
//      "poses": [{"time": 0, "Hips": [0, 5, 0], "LeftUpperLeg": [-30, 0, 0]},
//                {"time": 0.4, "LeftUpperLeg": [25, 0, 0], "hipsMove": [0, 0.02, 0], "travel": [0, 0, 0.7]}]}
//
// Bones are turned from rest, in degrees. Each goes smoothly through the poses that name it; in a loop it comes back to
// where it started. "travel" is the way over ground since the start, in metres, and "turn" the heading, in degrees.
class AnimationClip final : public Asset
{
public:
    // In seconds.
    float Length() const { return length; }

    // Where a moment of the state's time lies within the clip, 0..Length().
    float ToClipTime(double normalisedTime) const;

    // The figure's pose at a moment within the clip. Bones that the clip doesn't move are left out.
    void AddTo(HumanPose& pose, float time, float weight) const;

    struct Travel
    {
        Vector3 move;      // seen from where the figure looks at first
        float turn = 0.0f; // in degrees
    };

    // The way over ground between two moments of the state's time.
    Travel TravelBetween(double from, double to) const;

    const std::vector<AnimationTrack>& Tracks() const { return tracks; }

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    // What one bone, or the figure as a whole, does: three numbers over time, as they stand in the file.
    struct Channel
    {
        std::string name;
        std::array<std::vector<Curve::Key>, 3> axes;
    };
    struct Poses
    {
        std::vector<Channel> channels;
    };
    friend bool ReadField(const DataValue& value, Poses& poses, DataReader& reader);

    // What was read, evaluated at even distances: quick to mix, and near in memory.
    struct Frames
    {
        std::vector<uint8_t> bones;
        std::vector<Quaternion> rotations; // of all bones in the first frame, then in the next, ...
        std::vector<Vector3> hips;         // empty when the clip doesn't move them
        std::vector<Vector3> travel;       // likewise
        std::vector<float> turn;           // likewise
    };

    // Calls use(frame, value) with the channel's value in each frame.
    template <class Use>
    void ForEachFrame(Channel& channel, bool isLoop, Use use) const;
    void Bake(Channel& channel);
    Travel TravelAt(double normalisedTime) const;

    // Splits a time into a frame and the way to the next one, 0..1.
    float FrameAt(float time, int& frame) const;

    float length = 1.0f;
    bool loop = false;
    Poses poses;
    std::vector<AnimationTrack> tracks;

    int frameCount = 0;
    Frames frames;
};
