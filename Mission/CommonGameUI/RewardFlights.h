#pragma once

#include "Common/Pool/IPoolManager.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Maths/Curve.h"

#include <vector>

class ISoundManager;

// Icons of rewards that fly, one after the other, to the button behind which the reward is found.
class RewardFlights
{
public:
    // It waits at its start until those before it have arrived.
    void Add(IPoolManager& pool, SceneObject& parent, Sprite* sprite, const LayoutRect& from, bool isWeaponReward);
    void Frame(IPoolManager& pool, ISoundManager& sounds);

    void Describe(Fields& fields);

private:
    struct RewardVisualization
    {
        Ref<SpriteImage> visualImage;
        bool isWeaponReward = false;
        float time = 0.0f; // seconds since it left
    };

    // Returns whether it has arrived.
    bool Move(RewardVisualization& flight) const;

    // Set by designers
    Ref<SpriteImage> imageTemplate;
    Curve rewardVisualizationAnimationCurve; // from seconds to the part of the way
    Ref<LayoutRect> changeWeaponButtonTransform;
    Ref<LayoutRect> mapPanelTransform;

    std::vector<RewardVisualization> rewardVisualizations; // in the order in which they fly
};
