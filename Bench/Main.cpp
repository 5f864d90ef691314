#include "Bench/Benchmark.h"
#include "Engine/Log/Log.h"

int main(int count, char** arguments)
{
    // Leaves the table to itself, but for what went wrong.
    Log::SetListener([](Log::Level level, std::string_view) { return level != Log::Level::Info; });
    return Benchmark::RunAll(count > 1 ? arguments[1] : "") ? 0 : 1;
}
