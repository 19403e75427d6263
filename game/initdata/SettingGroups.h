#pragma once

#include "game/models/Fields.h"

// The server's settings come in groups, whose values are "k1", "k2" and so on. They are applied in three parts.

/// Applies the settings of world map, villages, buildings and alliances.
void applyWorldSettings(const engine::Dictionary* data, const engine::Dictionary* settings);
/// Applies the settings of generals, prices, limits and rewards.
void applyPlayerSettings(const engine::Dictionary* data, const engine::Dictionary* settings);
/// Applies what is switched on, and the rules of events.
void applyFeatureSettings(const engine::Dictionary* data, const engine::Dictionary* settings);

/// Reads a group that may be missing: then its members stay as they are.
inline void readGroup(const engine::Dictionary* settings, const char* name, std::initializer_list<Field> fields) {
    if (auto* group = settings->as<engine::Dictionary>(name)) readAll(group, fields);
}
/// Takes over all values of a group by their keys.
template <class T>
void readEntries(const engine::Dictionary* group, std::map<std::string, T>& entries) {
    for (auto& [key, value] : *group) readAll(group, {{key.c_str(), entries[key]}});
}
