#include "Bench/Benchmark.h"

int main(int count, char** arguments)
{
    return Benchmark::RunAll(count > 1 ? arguments[1] : "") ? 0 : 1;
}
