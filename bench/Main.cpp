#include <benchmark/benchmark.h>

#include "SpeedTable.h"

// speed [WORDS] [--benchmark_filter=…] prints the table of promises, or only those with these words in their names,
// then the single timings that the filter asks for.
int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    if (count > 2 && benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
    const bool areKept = SpeedTable::Print(count == 2 ? arguments[1] : "");
    if (!benchmark::GetBenchmarkFilter().empty()) benchmark::RunSpecifiedBenchmarks();
    return areKept ? 0 : 1;
}
