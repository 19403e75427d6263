/*
 * Runs the measurements that the command line names, one after another in one headless window that
 * they share, or without names those that don't wait to be named.
 */
#include "bench/played/Measurements.h"
#include "bench/Surroundings.h"
#include "engine/system/Window.h"

namespace {

struct Measurement {
    std::string_view name;
    void (*run)(engine::Window& window);
    bool onlyWhenNamed = false;
};

constexpr Measurement measurements[] = {
    {"city", bench::measureCity},       {"replay", bench::measureReplay},       {"world", bench::measureWorld},
    {"mailbox", bench::measureMailbox}, {"logins", bench::measureLogIns, true}, {"screens", bench::measureScreens},
    {"growth", bench::measureGrowth},
};

}  // namespace

int main(int count, char** arguments) {
    std::set<std::string_view> names(arguments + 1, arguments + count);
    bench::arrangeSurroundings();
    // The process's end closes the window: the pictures that games share outlive this function.
    static auto* window = engine::Window::open({.title = "measured", .headless = true}).release();
    if (!window) return 1;
    // The table sets the order, not the command line: "world city" runs city first. With no
    // arguments, "logins" alone is left out.
    for (auto& [name, run, onlyWhenNamed] : measurements)
        if (names.contains(name) || (names.empty() && !onlyWhenNamed)) run(*window);
}
