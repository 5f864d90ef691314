#include "Mission/GPS/GpsLine.h"

#include "Mission/GPS/AlgorithmAStar.h"

#include <algorithm>
#include <limits>

static const ComponentClass<GpsLine> componentClass{"GpsLine"};

namespace
{
constexpr float ThicknessCoefficient = 0.8f;
constexpr float PathDeltaCoefficient = 0.5f;
constexpr float SqrMinDistanceBetweenPoints = 400.0f; // points that are nearer touch

bool IsBetween(float value, float a, float b)
{
    return std::min(a, b) <= value && value <= std::max(a, b);
}

// Seen from above.
bool AreCrossing(const Vector3& a1, const Vector3& a2, const Vector3& b1, const Vector3& b2)
{
    const auto slope = [](const Vector3& from, const Vector3& to)
    { return from.z == to.z ? std::numeric_limits<float>::infinity() : (to.x - from.x) / (to.z - from.z); };
    const float denominator = (a1.z - a2.z) * (b2.x - b1.x) - (a2.x - a1.x) * (b1.z - b2.z);
    if (slope(a1, a2) == slope(b1, b2) || b2.x == b1.x || denominator == 0.0f)
        return false;
    const float a = a1.x * a2.z - a1.z * a2.x, b = b1.x * b2.z - b1.z * b2.x;
    const float x = (a * (b2.x - b1.x) - (a2.x - a1.x) * b) / denominator;
    const float z = ((b1.z - b2.z) * x - b) / (b2.x - b1.x);
    return IsBetween(x, a1.x, a2.x) && IsBetween(x, b1.x, b2.x) && IsBetween(z, a1.z, a2.z) && IsBetween(z, b1.z, b2.z);
}
}

void GpsLine::Init(const GpsMap& map)
{
    SetAlgorithm(std::make_unique<AlgorithmAStar>(map));
    Deactivate();
}

void GpsLine::Activate(const Vector3& target)
{
    SetTargetPos(target);
    gpsRenderer->SetActive(true);
    firstRender = true;
}

void GpsLine::Recalculate(const GpsCalculator& calculator, const Vector3& player, bool advanced)
{
    firstRender = false;
    calculator.CalculatePath(player, targetPos, *algorithm, advanced, pathArray);
    for (Vector3& point : pathArray)
        point += deltaForPath;
    gpsRenderer->SetPositions(pathArray);
}

int GpsLine::CountTouches(const GpsLine& other) const
{
    int touches = 0;
    for (size_t k = 1; k < pathArray.size(); ++k)
        for (size_t m = 0; m + 1 < other.pathArray.size(); ++m)
            if ((pathArray[k - 1] - other.pathArray[m]).SquaredLength() <= SqrMinDistanceBetweenPoints ||
                AreCrossing(pathArray[k - 1], pathArray[k], other.pathArray[m], other.pathArray[m + 1]))
                ++touches;
    return touches;
}

void GpsLine::SetGpsDelta(const Vector3& direction)
{
    const float newWidth = gpsRenderer->GetWidth() * ThicknessCoefficient;
    gpsRenderer->SetWidth(newWidth);
    firstRender = true;
    deltaForPath = direction * newWidth * PathDeltaCoefficient;
}

void GpsLine::ResetGpsLine()
{
    gpsRenderer->ResetWidth();
    deltaForPath = {};
    firstRender = true;
}
