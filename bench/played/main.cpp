#include "bench/played/Measurements.h"
#include "bench/Surroundings.h"
#include "engine/system/Window.h"

#include <ctime>

double bench::processorMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

int main(int count, char** arguments) {
    std::set<std::string_view> names(arguments + 1, arguments + count);
    bench::arrangeSurroundings();
    // The process's end closes the window: the pictures that games share outlive this function.
    static auto* window = engine::Window::open({.title = "measured", .headless = true}).release();
    if (!window) return 1;
    if (names.empty() || names.contains("city")) bench::measureCity(*window);
    if (names.empty() || names.contains("replay")) bench::measureReplay(*window);
    if (names.empty() || names.contains("world")) bench::measureWorld(*window);
    if (names.empty() || names.contains("mailbox")) bench::measureMailbox(*window);
    if (names.contains("logins")) bench::measureLogIns(*window);
    if (names.empty() || names.contains("screens")) bench::measureScreens(*window);
}
