#pragma once

#include "game/base/Seconds.h"
#include "game/models/GlobalData.h"

// Short ways into the game state.

inline GlobalData& state() { return *GlobalData::shared(); }
inline PlayerInfo& player() { return state().playerInfo; }
inline AllianceInfo& ownAlliance() { return player().allianceInfo; }

// Three clocks tell what time it is now.

/// Seconds as the players' day goes, in the server's time zone: queues, statuses and events end by it.
inline int64_t gameTime() { return state().getWorldTime(); }
/// Seconds since 1970, as the server counts them: mails, chat and dates.
inline int64_t unixTime() { return state().getTimeStamp(); }
/// Milliseconds since 1970, as the world map counts them: marches, fires and protection.
double mapTime();
/// From now until a moment of the map's clock, in seconds with their fraction; negative when it is over.
inline double secondsUntil(double mapMoment) { return (mapMoment - mapTime()) / 1000; }

/// Whether a moment, in seconds by the server's clock, lies on its present day.
inline bool isToday(int64_t time) { return time >= state().getTomorrowTime() - Seconds::day; }

/// The level that the lord needs for a feature such as "talent"; 0 where the server names none.
inline int levelNeededFor(const std::string& feature) {
    auto found = state().functionOpenLevels.find(feature);
    return found == state().functionOpenLevels.end() ? 0 : found->second;
}
inline bool hasLevelFor(const std::string& feature) { return player().level >= levelNeededFor(feature); }
