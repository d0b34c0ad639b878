#include <benchmark/benchmark.h>

// The figures alone, without a word on the machine.
struct Table : benchmark::ConsoleReporter {
    Table() : ConsoleReporter(OO_Tabular) {}
    bool ReportContext(const Context& context) override {
        name_field_width_ = context.name_field_width;
        return true;
    }
};

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 2;
    Table table;
    benchmark::RunSpecifiedBenchmarks(&table);
}
