#pragma once

#include "engine/base/Object.h"

#include <gmock/gmock.h>

/// Things that happened, by name and in their order, with the data that each carried.
class Journal {
public:
    using Names = std::vector<std::string>;

    void add(std::string_view name, engine::Object* data);
    void clear() { m_entries.clear(); }

    Names names() const;
    /// The names, or those of them that are wanted. The journal then starts anew.
    Names take(std::initializer_list<std::string_view> wanted = {});
    int count(std::string_view name) const;
    /// The value, dictionary or array that the latest of this name carried; else null.
    engine::Object* last(std::string_view name) const;
    /// Whether the latest of this name carried this JSON, each value in its kind. A dictionary may hold more than is named.
    testing::AssertionResult has(std::string_view name, std::string_view json = "{}") const;

private:
    std::vector<std::pair<std::string, engine::Ref<engine::Object>>> m_entries;
};

/// Writes down all news that are posted while it lives. `RunningGame` has one; other tests make one at a time.
class Newsreader : public Journal {
public:
    Newsreader();
    ~Newsreader();
    Newsreader(const Newsreader&) = delete;
};
