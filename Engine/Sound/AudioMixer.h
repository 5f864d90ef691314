#pragma once

#include "Engine/Data/Assets.h"

#include <string>
#include <vector>

// Groups of sounds with volumes in decibels. A group is heard through the one above it.
class AudioMixer final : public Asset
{
public:
    struct Group
    {
        std::string name;
        std::string above;     // another group; empty for the topmost
        std::string parameter; // the name by which the game sets the volume; empty where only snapshots do
        float volume = 0.0f;   // decibels

        void Describe(Fields& fields);
    };

    // Volumes that hold together for a state of the game.
    struct Snapshot
    {
        std::string name;
        std::map<std::string, float> volumes; // by group, decibels; the others keep their own

        void Describe(Fields& fields);
    };

    void Describe(Fields& fields) override;
    void Loaded() override;

    // A volume set here goes before that of any snapshot. False when there is no such parameter.
    bool SetParameter(std::string_view name, float decibels);
    bool GetParameter(std::string_view name, float& decibels);

    const Snapshot* FindSnapshot(std::string_view name) const;
    void TransitionTo(const Snapshot& snapshot, float seconds);

    // -1 when there is no such group.
    int FindGroup(std::string_view name) const;

    // How loud a sound in the group is, from 0; 1 without a group.
    float Gain(int group) const;

    void Update(float seconds);

private:
    struct State
    {
        int above = -1;
        bool isSetByGame = false;
        float current = 0.0f;
        float from = 0.0f;
        float to = 0.0f;
    };

    State* FindParameter(std::string_view name);

    std::vector<Group> groups;
    std::vector<Snapshot> snapshots;
    std::vector<State> states;
    float transitionLength = 0.0f; // seconds
    float transitionProgress = 1.0f;
};
