#pragma once

#include <fmt/ranges.h>
#include <string>
#include <string_view>

/// The entries of a list as one text.
template <class List>
std::string joined(const List& entries, std::string_view between) {
    return fmt::to_string(fmt::join(entries, between));
}
