/*
 * Turns calls into lines of text for the newest living recorder. Recorders form a chain through
 * m_outer: a new one takes over from the one before and hands back to it when destroyed, so they
 * must end in the reverse order of their creation.
 */
#include "host/java/CallRecorder.h"

#include <fmt/format.h>
#include <mutex>

namespace java {

namespace {

std::mutex recorderMutex;
CallRecorder* recorder = nullptr;

// A jboolean is itself an arithmetic type and has to be asked for first, or it would show as a
// number. Quotes tell the text "5" from the number 5.
std::string textOf(const Value& value) {
    return std::visit(
        []<class T>(const T& held) -> std::string {
            if constexpr (std::same_as<T, std::monostate>) return "";
            else if constexpr (std::same_as<T, jboolean>) return held ? "true" : "false";
            else if constexpr (std::is_arithmetic_v<T>) return fmt::format("{}", held);
            else if (!held) return "null";
            else if (dynamic_cast<const String*>(held.get())) return '"' + held->toString() + '"';
            else return held->toString();
        },
        value);
}

}  // namespace

CallRecorder::CallRecorder() {
    std::lock_guard lock(recorderMutex);
    m_outer = std::exchange(recorder, this);
}

CallRecorder::~CallRecorder() {
    std::lock_guard lock(recorderMutex);
    recorder = m_outer;
}

void record(const Method& method, std::span<const Value> arguments) {
    std::lock_guard lock(recorderMutex);
    if (!recorder || method.className == "java/lang/Object") return;  // by these the game only learns what was thrown
    std::string texts;
    for (auto& argument : arguments) texts += (texts.empty() ? "" : ", ") + textOf(argument);
    // "org/vantor/sdk/Plugins" becomes "Plugins"; a name without a slash stays whole, as npos + 1
    // is 0.
    recorder->m_calls.push_back(
        fmt::format("{}.{}({})", method.className.substr(method.className.rfind('/') + 1), method.name, texts));
}

}  // namespace java
