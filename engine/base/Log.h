#pragma once

#include <fmt/format.h>
#include <source_location>
#include <string_view>
#include <type_traits>

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error };

/// A format text that remembers where in the source it stands.
template <class... Arguments>
struct LogFormat {
    template <class Text>
    consteval LogFormat(const Text& text, std::source_location place = std::source_location::current())
        : text(text), place(place) {}

    fmt::format_string<Arguments...> text;
    std::source_location place;
};

bool isLogged(LogLevel level);
/// Sets the least level that is written. Tests and benchmarks raise it.
void setLogLevel(LogLevel level);
/// Writes one line to the platform's log: function, file and line, then the message.
void writeLog(LogLevel level, std::string_view message, const std::source_location& place);

/// Writes the log into this file from now on, and only errors to the platform's log as well. The file begins anew, unless
/// a game that still runs writes it, too. False when it can't be written.
bool setLogFile(const char* path);

/// Sets a sink beside the platform's log, called on whichever thread logs. Null for none.
void setLogListener(void (*listener)(LogLevel, std::string_view message));

template <class... Arguments>
void log(LogLevel level, const LogFormat<std::type_identity_t<Arguments>...>& format, Arguments&&... arguments) {
    if (isLogged(level)) writeLog(level, fmt::format(format.text, std::forward<Arguments>(arguments)...), format.place);
}
/// Writes what happens, step by step: silent unless asked for.
template <class... Arguments>
void logDebug(const LogFormat<std::type_identity_t<Arguments>...>& format, Arguments&&... arguments) {
    log<Arguments...>(LogLevel::Debug, format, std::forward<Arguments>(arguments)...);
}
template <class... Arguments>
void logInfo(const LogFormat<std::type_identity_t<Arguments>...>& format, Arguments&&... arguments) {
    log<Arguments...>(LogLevel::Info, format, std::forward<Arguments>(arguments)...);
}
template <class... Arguments>
void logWarning(const LogFormat<std::type_identity_t<Arguments>...>& format, Arguments&&... arguments) {
    log<Arguments...>(LogLevel::Warning, format, std::forward<Arguments>(arguments)...);
}
template <class... Arguments>
void logError(const LogFormat<std::type_identity_t<Arguments>...>& format, Arguments&&... arguments) {
    log<Arguments...>(LogLevel::Error, format, std::forward<Arguments>(arguments)...);
}

void reportUnexpected(std::string_view message, const std::source_location& place);

/// Checks something that must be true. When it is not, that is logged and the program goes on: the caller decides how.
template <class Condition>
bool expect(const Condition& condition, std::string_view message, std::source_location place = std::source_location::current()) {
    if (condition) return true;
    reportUnexpected(message, place);
    return false;
}

}  // namespace engine
