#pragma once

#include <benchmark/benchmark.h>

#include <string>
#include <string_view>
#include <vector>

// What a benchmark must reach: so many times the least possible loop, so much time, or so much more than the least.
struct Goal
{
    double times = 0.0;
    double nanoseconds = 0.0;
    bool isBeyondLeast = false;

    static Goal Times(double times) { return {.times = times}; }
    static Goal Microseconds(double microseconds) { return {.nanoseconds = microseconds * 1e3}; }
    static Goal MicrosecondsMore(double microseconds)
    {
        return {.nanoseconds = microseconds * 1e3, .isBeyondLeast = true};
    }
    static Goal Milliseconds(double milliseconds) { return {.nanoseconds = milliseconds * 1e6}; }
};

// A line of the table that ./bench prints:
//
//     static void RayCasts(benchmark::State& state)
//     {
//         World world;
//         ...
//         for (auto _ : state)
//             Physics::RayCast(...);
//     }
//     static const Benchmark rayCasts{"A ray among 1,000 boxes", RayCasts, LoopOverBoxes, Goal::Times(2.0)};
class Benchmark
{
public:
    using Function = void (*)(benchmark::State&);

    // `least` does the least possible work to the same end; it may be missing for a goal in time.
    Benchmark(std::string name, Function measured, Function least, Goal goal);

    // Runs those whose names contain the text and prints the table. True when all goals are met.
    static bool RunAll(std::string_view part);

private:
    static std::vector<const Benchmark*>& All();

    std::string name;
    Function measured;
    Function least;
    Goal goal;
};
