#include <benchmark/benchmark.h>

#include "SpeedTable.h"

// Prints the table of promises, then the single timings that --benchmark_filter=… asks for.
int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
    const bool areKept = SpeedTable::Print();
    if (!benchmark::GetBenchmarkFilter().empty()) benchmark::RunSpecifiedBenchmarks();
    return areKept ? 0 : 1;
}
