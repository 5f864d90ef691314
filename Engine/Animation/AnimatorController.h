#pragma once

#include "Engine/Animation/AnimatorHash.h"
#include "Engine/Animation/HumanBone.h"
#include "Engine/Data/Assets.h"
#include "Engine/Objects/Ref.h"

class AnimationClip;

// Starts a transition while it holds: "OnGround", "!OnGround", "Forward > 0.5", "HitID = 1".
struct AnimatorCondition
{
    enum class Test
    {
        Above,
        Below,
        Equal,
        Different
    };

    std::string parameterName;
    int parameter = 0; // index
    Test test = Test::Above;
    float threshold = 0.0f;

    friend bool ReadField(const DataValue& value, AnimatorCondition& condition, DataReader& reader);
};

struct AnimatorTransition
{
    std::string to;
    std::vector<AnimatorCondition> when; // all must hold
    float after = -1.0f;                 // normalised time of the state that must be reached; -1: any
    float time = 0.1f;                   // s, of cross-fading
    bool toSelf = false;                 // whether a transition from any state may start its own state anew
    int state = 0;                       // index

    void Describe(Fields& fields);
};

// A clip that plays more the nearer the parameters of its state are to a point.
struct AnimatorMotion
{
    std::string clip; // the slot
    Vector2 at;
    int slot = 0; // index

    void Describe(Fields& fields);
};

struct AnimatorStateInfo
{
    std::string name;
    std::string tag;
    std::string clip; // the slot; or several of them, mixed by one or two parameters:
    std::vector<AnimatorMotion> mix;
    std::string mixX;
    std::string mixY;
    float speed = 1.0f;
    std::string speedParameter; // a factor
    std::vector<AnimatorTransition> transitions;

    int nameHash = 0;
    int tagHash = 0;
    int mixXIndex = -1;
    int mixYIndex = -1;
    Vector2 mixSize; // from one end to the other
    int speedIndex = -1;

    void Describe(Fields& fields);
};

// Later layers lie over earlier ones, by their weight.
struct AnimatorLayerInfo
{
    std::string name;
    float weight = 1.0f;
    std::vector<HumanBone> bones;          // all when empty; a bone brings along those below it
    bool ik = false;                       // whether AnimatorIK is called for this layer
    std::vector<AnimatorStateInfo> states; // the first one is the start
    std::vector<AnimatorTransition> fromAny;

    std::array<bool, HumanBoneCount> mask{};

    void Describe(Fields& fields);
    int FindState(int nameHash) const; // -1 when there is none
};

// A state machine that chooses clips by parameters. Its states name their clips by slots, so that single clips can be
// replaced by an AnimatorOverrideController.
class AnimatorController : public Asset, public Tracked
{
public:
    struct Parameter
    {
        std::string name;
        int hash;
        float value; // at the start
        bool isTrigger;
    };

    // The controller whose states play; none before it is loaded.
    virtual const AnimatorController* Machine() const { return this; }

    // What plays for a slot, or none.
    virtual AnimationClip* ClipAt(int slot) const { return slots[slot].second; }

    // None for an unknown slot too.
    AnimationClip* Clip(std::string_view slot) const;

    // Of the machine itself:
    const std::vector<Parameter>& Parameters() const { return parameters; }
    const std::vector<AnimatorLayerInfo>& Layers() const { return layers; }
    int SlotCount() const { return static_cast<int>(slots.size()); }
    const std::string& SlotName(int slot) const { return slots[slot].first; }
    int FindParameter(int hash) const; // -1 when there is none
    int FindSlot(std::string_view name) const;

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    void AddParameter(const std::string& name, float value, bool isTrigger);
    int ParameterNamed(const std::string& name, const std::string& user) const;
    void Link(AnimatorLayerInfo& layer);
    void Link(AnimatorStateInfo& state);
    void Link(AnimatorTransition& transition, const AnimatorLayerInfo& layer);

    std::map<std::string, float> floats;
    std::map<std::string, int> ints;
    std::map<std::string, bool> bools;
    std::vector<std::string> triggers;
    std::map<std::string, AnimationClip*> clips;
    std::vector<AnimatorLayerInfo> layers;

    std::vector<Parameter> parameters;
    std::vector<std::pair<std::string, AnimationClip*>> slots;
};
