#pragma once

#include "game/models/GlobalData.h"

// Short ways into the game state.

inline GlobalData& state() { return *GlobalData::shared(); }
inline PlayerInfo& player() { return state().playerInfo; }
inline AllianceInfo& ownAlliance() { return player().allianceInfo; }

/// Now on the game clock, in whole seconds, as records keep their times.
inline double gameTime() { return double(state().getWorldTime()); }

/// The level that the lord needs for a feature such as "talent"; 0 where the server names none.
inline int levelNeededFor(const std::string& feature) {
    auto found = state().functionOpenLevels.find(feature);
    return found == state().functionOpenLevels.end() ? 0 : found->second;
}
inline bool hasLevelFor(const std::string& feature) { return player().level >= levelNeededFor(feature); }
