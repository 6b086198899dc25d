#include <benchmark/benchmark.h>

#include "SpeedTable.h"

// speed [--counts|WORDS] [--benchmark_filter=…] prints the table of promises, or only those that are the same on every
// machine, or those with these words in their names; then the single timings that the filter asks for.
int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    if (count > 2 && benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
    const std::string_view part = count == 2 ? arguments[1] : "";
    const bool areKept = part == "--counts" ? SpeedTable::PrintCounts() : SpeedTable::Print(part);
    if (!benchmark::GetBenchmarkFilter().empty()) benchmark::RunSpecifiedBenchmarks();
    return areKept ? 0 : 1;
}
