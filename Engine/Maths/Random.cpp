/*
 * Draws repeatable random numbers from two 64-bit words of state and shapes them into ranges,
 * points and directions. SetSeed fills the state, Next advances it, and the other draws go through
 * Next, so the order of calls decides which number each caller gets. The functions in Random share
 * one generator.
 */
#include "Engine/Maths/Random.h"

namespace
{
uint64_t SplitMix(uint64_t& seed)
{
    seed += 0x9E3779B97F4A7C15ull;
    uint64_t z = seed;
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9ull;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EBull;
    return z ^ (z >> 31);
}
}

void RandomGenerator::SetSeed(uint64_t seed)
{
    // SplitMix advances the seed it is given, so the two words differ and cannot both be 0, a
    // state that Next could not leave.
    state[0] = SplitMix(seed);
    state[1] = SplitMix(seed);
}

uint32_t RandomGenerator::Next()
{
    uint64_t a = state[0];
    const uint64_t b = state[1];
    state[0] = b;
    a ^= a << 23;
    state[1] = a ^ b ^ (a >> 18) ^ (b >> 5);
    return static_cast<uint32_t>((state[1] + b) >> 32);
}

double RandomGenerator::NextDouble()
{
    return Next() / 4294967296.0;
}

int RandomGenerator::Range(int low, int high)
{
    if (high <= low)
        return low;
    // Taken in 64 bits, because the distance between two ints may not fit in an int.
    const uint64_t span = static_cast<uint64_t>(static_cast<int64_t>(high) - low);
    // Scales by the upper half of the product: with low -2, a span of 5 and a draw of 2^31, this
    // adds 2 and gives 0.
    return static_cast<int>(low + static_cast<int64_t>((Next() * span) >> 32));
}

float RandomGenerator::Range(float low, float high)
{
    // Divides by the largest draw, not by 2^32, so that the high end can come up.
    return low + (high - low) * static_cast<float>(Next() * (1.0 / 4294967295.0));
}

RandomGenerator& Random::Shared()
{
    static RandomGenerator generator;
    return generator;
}

int Random::Range(int low, int high)
{
    return Shared().Range(low, high);
}

float Random::Range(float low, float high)
{
    return Shared().Range(low, high);
}

float Random::Value()
{
    return Shared().Range(0.0f, 1.0f);
}

Vector2 Random::InsideUnitCircle()
{
    const float angle = Range(0.0f, 2.0f * Pi);
    // The root spreads points evenly over the area; without it they would crowd at the centre.
    const float radius = std::sqrt(Value());
    return {std::cos(angle) * radius, std::sin(angle) * radius};
}

Vector3 Random::UnitVector()
{
    const float angle = Range(0.0f, 2.0f * Pi);
    // Slices of equal height have equal area on a sphere, so an even height gives even directions.
    const float height = Range(-1.0f, 1.0f);
    const float radius = std::sqrt(std::max(0.0f, 1.0f - height * height));
    return {std::cos(angle) * radius, height, std::sin(angle) * radius};
}

Vector3 Random::PointOnCircleEdge(float radius)
{
    const Vector2 point = InsideUnitCircle();
    const float length = point.Length();
    return length > 1e-5f ? Vector3{point.x, 0.0f, point.y} * (radius / length) : Vector3::Zero;
}
