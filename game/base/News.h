#pragma once

#include "engine/base/Object.h"

#include <string_view>

/// The name of something that has happened. Who tells of it posts the name, and who wants to know observes it (Observing.h): from
/// a name the compiler finds both. Each feature has its own in its `News.h`.
///
/// What comes by name at run time, from Java or a script, makes its name there. The text must live as long as the name.
class NewsName {
public:
    constexpr explicit NewsName(std::string_view text) : m_text(text) {}
    constexpr operator std::string_view() const { return m_text; }

private:
    std::string_view m_text;
};

/// Tells everybody who observes this name. What goes with it is the observers' to read.
void post(NewsName news, engine::Object* object = nullptr);

namespace News {

constexpr NewsName freshState{"msg_fresh_state"};  // all data anew, or a new day

}  // namespace News
