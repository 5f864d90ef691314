/*
 * Gathers the benchmarks that register themselves as they are constructed, runs the chosen ones
 * with Google Benchmark and prints their best times beside their goals. RunAll registers up to two
 * functions for each, the measured one under its name and the least one under LeastName. BestTimes
 * collects the results under those same names, and the table looks them up there. Two benchmarks
 * of one name would therefore share a result.
 */
#include "Bench/Benchmark.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Maths/Random.h"
#include "Engine/Storage/KeyValueStore.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <map>

namespace
{
// The best of several runs: other programs only ever make one slower.
class BestTimes final : public benchmark::BenchmarkReporter
{
public:
    // False would tell the library not to run anything.
    bool ReportContext(const Context&) override { return true; }

    void ReportRuns(const std::vector<Run>& runs) override
    {
        for (const Run& run : runs)
        {
            if (run.error_occurred)
                fmt::print("{}: {}\n", run.run_name.function_name, run.error_message);
            // With repetitions the library also reports mean, median and the like as runs of their
            // own, which must not count as times. A failed run leaves no time either.
            if (run.error_occurred || run.run_type != Run::RT_Iteration)
                continue;
            // A new name starts at the greatest double, so its first run always replaces it.
            double& best =
                nanoseconds.try_emplace(run.run_name.function_name, std::numeric_limits<double>::max()).first->second;
            // The time is in seconds for all iterations together: 0.02 s for 10,000 of them gives
            // 2,000 ns each.
            best = std::min(best, run.real_accumulated_time / static_cast<double>(run.iterations) * 1e9);
        }
    }

    std::map<std::string, double> nanoseconds;
};

// One decimal in the largest unit that fits: 1,500 becomes "1.5 us".
std::string TimeText(double nanoseconds)
{
    if (nanoseconds < 1e3)
        return fmt::format("{:.1f} ns", nanoseconds);
    if (nanoseconds < 1e6)
        return fmt::format("{:.1f} us", nanoseconds / 1e3);
    return fmt::format("{:.1f} ms", nanoseconds / 1e6);
}

std::string LeastName(const std::string& name)
{
    return name + ", least";
}
}

std::vector<const Benchmark*>& Benchmark::All()
{
    // Made at the first call. Benchmarks are static objects of several source files, whose order
    // of construction isn't fixed, so a plain global list might not exist yet when the first one
    // registers.
    static std::vector<const Benchmark*> all;
    return all;
}

Benchmark::Benchmark(std::string name, Function measured, Function least, Goal goal)
    : name(std::move(name)), measured(measured), least(least), goal(goal)
{
    // Keeps the address, so a benchmark must stay where it is and live until RunAll is done.
    All().push_back(this);
}

// What one of them defined, saved or drew by chance must not reach the next.
static void RunAlone(benchmark::State& state, Benchmark::Function function)
{
    // The library calls this anew for each repetition, and also while it looks for a number of
    // iterations. The cleaning is outside the state's loop and so isn't timed.
    ContentFiles::ForgetDefined();
    KeyValueStore::Main().Close();
    Random::Shared().SetSeed(1);
    function(state);
}

bool Benchmark::RunAll(std::string_view part)
{
    std::vector<const Benchmark*> chosen;
    // An empty text is part of every name and chooses all.
    for (const Benchmark* benchmark : All())
        if (benchmark->name.find(part) != std::string::npos)
            chosen.push_back(benchmark);
    // The order of registration depends on how the program was linked; that of the names doesn't.
    std::sort(chosen.begin(), chosen.end(), [](const auto* a, const auto* b) { return a->name < b->name; });

    for (const Benchmark* benchmark : chosen)
    {
        const auto add = [](const std::string& name, Function function)
        {
            // A benchmark without a least function gets no second entry.
            if (function)
                ::benchmark::RegisterBenchmark(name.c_str(), RunAlone, function)
                    ->MinTime(0.02)
                    ->Repetitions(7)
                    ->UseRealTime();
        };
        add(benchmark->name, benchmark->measured);
        add(LeastName(benchmark->name), benchmark->least);
    }
    // Takes turns, so that a busy neighbour doesn't hit one of them alone.
    const char* options[] = {"", "--benchmark_enable_random_interleaving=true"};
    // The library expects the arguments of a main function, so the empty first one stands where
    // the program's name would be, and it counts.
    int optionCount = 2;
    ::benchmark::Initialize(&optionCount, const_cast<char**>(options));
    BestTimes times;
    ::benchmark::RunSpecifiedBenchmarks(&times);

    // Stays true if nothing was chosen.
    bool areAllMet = true;
    size_t width = 0;
    for (const Benchmark* benchmark : chosen)
        width = std::max(width, benchmark->name.size());
    constexpr const char* line = "{:<{}}{:>12}{:>12}{:>18}   {}\n";
    fmt::print(line, "what", width, "measured", "least", "goal", "met");
    for (const Benchmark* benchmark : chosen)
    {
        // Has to come before the lookup below, which adds a missing name with a time of 0 and
        // would make it seem to have run.
        const bool hasRun = times.nanoseconds.contains(benchmark->name);
        const double measured = times.nanoseconds[benchmark->name];
        const double least = times.nanoseconds[LeastName(benchmark->name)];
        const Goal& goal = benchmark->goal;
        // With a least time of 50 ns, Times(2) allows 100 ns. MicrosecondsMore(300) on top of 1 ms
        // allows 1.3 ms. A plain time ignores the least one.
        const double allowed =
            goal.times > 0.0 ? goal.times * least : goal.nanoseconds + (goal.isBeyondLeast ? least : 0.0);
        // Without a single good run the time reads 0, which would meet a goal in time; hasRun
        // prevents that.
        const bool isMet = hasRun && measured <= allowed;
        areAllMet = areAllMet && isMet;
        fmt::print(line, benchmark->name, width, TimeText(measured), benchmark->least ? TimeText(least) : "-",
                   goal.times > 0.0 ? fmt::format("{:g} times least", goal.times)
                                    : TimeText(goal.nanoseconds) + (goal.isBeyondLeast ? " more" : ""),
                   isMet ? "yes" : "NO");
    }
    return areAllMet;
}
