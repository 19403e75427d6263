#pragma once

#include <string>
#include <vector>

/// What the device keeps under one key: entries of several texts each.
namespace KeptEntries {

inline constexpr auto betweenFields = "|#|";

std::vector<std::string> read(const char* key);
void write(const char* key, const std::vector<std::string>& entries);

}  // namespace KeptEntries
