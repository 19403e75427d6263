/*
 * Registers "tags/ours" and "tags/other" for the name "tags", with the same settings.
 */
#include "bench/Comparison.h"

bool bench::compare(const char* name, std::function<void(benchmark::State&)> ours, std::function<void(benchmark::State&)> other) {
    constexpr int rounds = 5;
    for (auto& [side, run] : {std::pair{"/ours", ours}, {"/other", other}})
        benchmark::RegisterBenchmark((std::string(name) + side).c_str(), run)->Repetitions(rounds)->MinTime(0.1);
    // A result lets a namespace-scope constant do the registering before main.
    return true;
}
