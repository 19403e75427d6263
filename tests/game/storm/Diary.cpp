/*
 * Keeps the last 40 lines of a storm in memory, with the head line and the seed for repeating it.
 * begin() must come before writeHead(), since it empties the page.
 */
#include "tests/game/storm/Diary.h"

#include "engine/system/Clock.h"

#include <deque>
#include <fmt/ranges.h>

// Weak, so its address is null in a build without a sanitizer, and onCrash() then does nothing.
extern "C" [[gnu::weak]] void __sanitizer_set_death_callback(void (*callback)());

namespace {

constexpr size_t linesOfAPage = 40;

std::string head;
std::deque<std::string> page;
int currentSeed = 0;
int64_t startTime = 0;

void onCrash(void (*callback)()) {
    if (__sanitizer_set_death_callback) __sanitizer_set_death_callback(callback);
}

}  // namespace

void Diary::begin(int seed) {
    page.clear();
    currentSeed = seed;
    startTime = engine::Clock::shared().wallTime();
    onCrash([] { fmt::print(stderr, "{}\n", lastPage()); });
}

void Diary::writeHead(std::string_view line) {
    head = line;
    write(line);
}

void Diary::write(std::string_view line) {
    static const bool isPrinted = std::getenv("DIARY");
    // Wall time is in milliseconds; the line shows seconds since begin().
    page.push_back(fmt::format("{:8.1f} {}", double(engine::Clock::shared().wallTime() - startTime) / 1000, line));
    if (isPrinted) fmt::print(stderr, "{}\n", page.back());
    if (page.size() > linesOfAPage) page.pop_front();
}

std::string Diary::lastPage() {
    return fmt::format("{}\n{}\nThis storm comes again with SEEDS={}; DIARY=1 tells all of it.", head, fmt::join(page, "\n"),
                       currentSeed);
}

void Diary::end() { onCrash(nullptr); }
