#include "Engine/Objects/ComponentClass.h"
#include "Global/Testing/QuietAchievements.h"

class StandinAchievementManager final : public Component, public QuietAchievements
{
};
static const ComponentClass<StandinAchievementManager> componentClass{"AchievementManager", Singleton};
