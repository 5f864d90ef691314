#pragma once

#include "Engine/Maths/Colour.h"
#include "Mission/QuestManager/Helpers/Helper.h"

#include <optional>

// The circle in which a quest takes place. Who stays outside for too long fails the quest.
class QuestZoneHelper final : public Helper
{
public:
    static constexpr float AvailableTimeOutOfQuestZone = 5.0f; // seconds of game time

    void SetZoneColor(const Colour& colour) { questZoneMapColor = colour; }

    void SetQuestZone(const Vector3& point, float radius);
    void RemoveQuestZone();

    void UpdateProcess() override;
    void ResetHelper() override { RemoveQuestZone(); }

private:
    struct QuestZone
    {
        Vector3 point;
        float radius = 0.0f; // metres on the ground; height does not count
    };

    std::optional<QuestZone> activeQuestZone;
    int questZoneID = -1;
    double exitFromQuestZoneTime = -1.0; // -1 while the player is inside
    Colour questZoneMapColor{0.0f, 1.0f, 1.0f, 1.0f};
};
