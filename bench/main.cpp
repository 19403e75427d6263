/*
 * Runs the registered comparisons and prints a table with one line per name. ReportRuns receives
 * the measured runs and keeps the lowest time of either side, and Finalize prints the lines at the
 * end, sorted by name because they lie in a std::map.
 */
#include "bench/Comparison.h"
#include "bench/Surroundings.h"

#include <cstdio>
#include <map>

namespace {

/// Prints a line for each measurement once both sides have run. The quickest round of each counts: noise only ever adds.
class LineReporter : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override {
        std::printf("%-12s %12s %12s %8s\n", "", "ours", "other", "ratio");
        return true;
    }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (auto& run : runs) {
            // Passes over aggregates such as mean and median, which are not rounds.
            if (run.run_type != Run::RT_Iteration) continue;
            auto name = run.run_name.function_name;
            // "idle/ours" splits into the line "idle" and the side "ours"; whatever else follows
            // the slash counts as the other side.
            size_t slash = name.find('/');
            auto& sides = m_seconds[name.substr(0, slash)];
            auto& best = name.substr(slash + 1) == "ours" ? sides.ours : sides.other;
            double seconds = run.cpu_accumulated_time / double(run.iterations);
            if (best == 0 || seconds < best) best = seconds;
        }
    }
    void Finalize() override {
        for (auto& [name, sides] : m_seconds)
            std::printf("%-12s %9.1f us %9.1f us %8.2f\n", name.c_str(), sides.ours * 1e6, sides.other * 1e6,
                        sides.ours / sides.other);
    }

private:
    struct Sides {
        double ours = 0;
        double other = 0;
    };
    std::map<std::string, Sides> m_seconds;
};

}  // namespace

int main(int count, char** arguments) {
    std::vector<char*> all(arguments, arguments + count);
    char inTurns[] = "--benchmark_enable_random_interleaving=true";
    // Mixes the rounds of different measurements, so that a slow spell of the machine is less
    // likely to hit one side alone.
    all.push_back(inTurns);
    int allCount = int(all.size());
    benchmark::Initialize(&allCount, all.data());
    bench::arrangeSurroundings();
    LineReporter lines;
    benchmark::RunSpecifiedBenchmarks(&lines);
}
