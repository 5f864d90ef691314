#include "Mission/QuestManager/MiniGames/ATMHacking/ATMScheme.h"

#include "Engine/Maths/Random.h"

static const AssetClass<SimpleATMScheme> simpleClass{"SimpleATMScheme"};
static const AssetClass<ComplexATMScheme> complexClass{"ComplexATMScheme"};

void SimpleATMScheme::Describe(Fields& fields)
{
    fields("defaultSize", defaultSize)("noise", noise)("elements", elements);
}

std::vector<Vector2> SimpleATMScheme::CalculateScheme(float width, float height) const
{
    const bool flipY = Random::Value() > 0.5f;
    const bool flipX = Random::Value() > 0.5f;
    const Vector2 scale{width / defaultSize.x, height / defaultSize.y};
    std::vector<Vector2> points;
    for (Vector2 point : elements)
    {
        point.x = (flipX ? defaultSize.x - point.x : point.x) + Random::Range(0.0f, noise.x);
        point.y = (flipY ? defaultSize.y - point.y : point.y) + Random::Range(0.0f, noise.y);
        points.push_back(scale * point);
    }
    return points;
}

void ComplexATMScheme::Describe(Fields& fields)
{
    fields("probableSchemes", probableSchemes);
}

std::vector<Vector2> ComplexATMScheme::CalculateScheme(float width, float height) const
{
    if (probableSchemes.empty())
        return {};
    float sum = 0.0f;
    for (const ProbableScheme& entry : probableSchemes)
        sum += entry.probability;
    float draw = Random::Range(0.0f, sum);
    const ProbableScheme* chosen = &probableSchemes.back();
    for (const ProbableScheme& entry : probableSchemes)
        if ((draw -= entry.probability) < 0.0f)
        {
            chosen = &entry;
            break;
        }
    return chosen->scheme ? chosen->scheme->CalculateScheme(width, height) : std::vector<Vector2>();
}
