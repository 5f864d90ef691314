#include "Mission/CommonGameUI/RewardFlights.h"

#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"

#include <algorithm>

void RewardFlights::Describe(Fields& fields)
{
    fields("imageTemplate", imageTemplate)("rewardVisualizationAnimationCurve", rewardVisualizationAnimationCurve);
    fields("changeWeaponButtonTransform", changeWeaponButtonTransform)("mapPanelTransform", mapPanelTransform);
}

void RewardFlights::Add(IPoolManager& pool, SceneObject& parent, Sprite* sprite, const LayoutRect& from,
                        bool isWeaponReward)
{
    SpriteImage& image = pool.GetFromPool(*imageTemplate);
    image.Object().SetParent(&parent);
    image.SetSprite(sprite);
    image.GetRect().SetSize(from.Size());
    image.Object().SetPosition(from.Object().Position());
    image.Object().SetLocalScale(from.Object().LocalScale());
    rewardVisualizations.push_back({&image, isWeaponReward});
}

void RewardFlights::Frame(IPoolManager& pool, ISoundManager& sounds)
{
    if (rewardVisualizations.empty())
        return;
    RewardVisualization& flight = rewardVisualizations.front();
    if (flight.visualImage)
    {
        if (!Move(flight))
            return;
        sounds.Play(flight.isWeaponReward ? "Weapon/ChooseGun" : "UI/ButtonClick", 1.0f);
        pool.ReturnToPool(flight.visualImage.Get());
    }
    rewardVisualizations.erase(rewardVisualizations.begin());
}

bool RewardFlights::Move(RewardVisualization& flight) const
{
    const LayoutRect& target = flight.isWeaponReward ? *changeWeaponButtonTransform : *mapPanelTransform;
    SceneObject& object = flight.visualImage->Object();
    const float part = rewardVisualizationAnimationCurve.Evaluate(flight.time);
    object.SetPosition(Lerp(object.Position(), target.Object().Position(), std::clamp(part, 0.0f, 1.0f)));
    object.SetLocalScale(Vector3::One * (1.0f - part));
    const bool hasArrived = flight.time >= rewardVisualizationAnimationCurve.LastTime();
    flight.time += Time::Delta();
    return hasArrived;
}
