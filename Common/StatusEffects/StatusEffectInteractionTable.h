#pragma once

#include "Engine/Data/Assets.h"

#include <string>
#include <string_view>
#include <vector>

// Which effects keep a new one away, and which ones it ends.
class StatusEffectInteractionTable final : public Asset
{
public:
    struct StatusEffectInteraction
    {
        std::string statusEffectName; // the new one
        std::vector<std::string> blockingEffectNames;
        std::vector<std::string> removableEffectNames;

        void Describe(Fields& fields);
    };

    bool IsBlocked(std::string_view newEffect, std::string_view existing) const;
    bool IsRemoved(std::string_view newEffect, std::string_view existing) const;

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    const StatusEffectInteraction* Find(std::string_view newEffect) const;

    std::vector<StatusEffectInteraction> interactions; // one for each new effect
};
