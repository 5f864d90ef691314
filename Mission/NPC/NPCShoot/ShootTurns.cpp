#include "Mission/NPC/NPCShoot/ShootTurns.h"

#include "Engine/Maths/Random.h"

#include <algorithm>

namespace
{
constexpr int ShootersAtOnce = 2;    // at one target
constexpr float ShortestTurn = 0.6f; // seconds, as the next three
constexpr float LongestTurn = 1.3f;
constexpr float ShortestRest = 0.5f;
constexpr float LongestRest = 1.5f;
}

bool ShootTurns::IsTurn(int shooter, const SceneObject& target, double now)
{
    std::erase_if(turns, [now](const Turn& turn) { return now >= turn.restEnd; });
    const auto own = std::ranges::find(turns, shooter, &Turn::shooter);
    if (own != turns.end())
        return now < own->end;
    const auto shootsAtIt = [&](const Turn& turn) { return turn.target == &target && now < turn.end; };
    if (std::ranges::count_if(turns, shootsAtIt) >= ShootersAtOnce)
        return false;
    const double end = now + Random::Range(ShortestTurn, LongestTurn);
    turns.push_back({shooter, &target, end, end + Random::Range(ShortestRest, LongestRest)});
    return true;
}
