/*
 * Turns each message into one line and writes it to the log file, or to stderr while none is open.
 * The least level is only asked about, through isLogged: writeLog writes whatever it is given, so
 * a failed check is logged at any setting.
 */
#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <sys/file.h>
#include <unistd.h>

namespace engine {

namespace {

std::atomic<LogLevel> leastLevel = LogLevel::Info;
std::FILE* logFile = nullptr;
std::atomic<void (*)(LogLevel, std::string_view)> logListener = nullptr;  // any thread logs

// Without a slash, rfind gives npos, and npos + 1 is 0: the whole path stays.
std::string_view fileName(std::string_view path) { return path.substr(path.rfind('/') + 1); }

/// "std::vector<int> game::City::open(int)" is `game::City::open`.
std::string_view functionName(std::string_view signature) {
    signature = signature.substr(0, signature.find('('));
    int depth = 0;  // of template brackets, which may hold spaces
    // Goes backwards, so '>' enters a bracket and '<' leaves it: in "void f<int, long>" the space
    // before long is passed over at depth 1, and the one after void ends the search.
    for (size_t i = signature.size(); i-- > 0;) {
        if (signature[i] == '>') ++depth;
        if (signature[i] == '<') --depth;
        if (signature[i] == ' ' && depth == 0) return signature.substr(i + 1);
    }
    return signature;
}

}  // namespace

bool isLogged(LogLevel level) { return level >= leastLevel; }

void setLogLevel(LogLevel level) { leastLevel = level; }

bool setLogFile(const char* path) {
    // Appending leaves the old text alone until the lock shows that no other game writes here. The
    // "e" closes the file in programs started from this one, which would otherwise keep the lock.
    logFile = std::fopen(path, "ae");
    if (!logFile) return false;
    std::setvbuf(logFile, nullptr, _IOLBF, BUFSIZ);                 // the last lines before a crash matter most
    bool isInUse = flock(fileno(logFile), LOCK_EX | LOCK_NB) != 0;  // by a game that still runs
    return isInUse || ftruncate(fileno(logFile), 0) == 0;
}

void setLogListener(void (*listener)(LogLevel, std::string_view)) { logListener = listener; }

void writeLog(LogLevel level, std::string_view message, const std::source_location& place) {
    if (auto listener = logListener.load()) listener(level, message);
    // The letters stand in the order of LogLevel.
    std::string line = fmt::format("{} {}({}:{}) {}\n", "DIWE"[int(level)], functionName(place.function_name()),
                                   fileName(place.file_name()), place.line(), message);
    std::fwrite(line.data(), 1, line.size(), logFile ? logFile : stderr);
    if (logFile && level == LogLevel::Error) std::fputs(fmt::format("{}\n", message).c_str(), stderr);
}

void reportUnexpected(std::string_view message, const std::source_location& place) {
    auto text = fmt::format("failed check: {} {} function:{} line:{}", message, fileName(place.file_name()),
                            functionName(place.function_name()), place.line());
    writeLog(LogLevel::Error, text, place);
}

}  // namespace engine
