#pragma once

#include <benchmark/benchmark.h>
#include <functional>

namespace bench {

/// Registers a measurement: our way of doing something beside another way of doing the same. Both run in turns in the same
/// program, since machines are noisy, and only the main thread's processor time counts.
///
///     const bool tags = bench::compare("tags", ours, other);
bool compare(const char* name, std::function<void(benchmark::State&)> ours, std::function<void(benchmark::State&)> other);

}  // namespace bench
