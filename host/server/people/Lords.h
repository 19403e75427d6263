#pragma once

#include "engine/base/Values.h"

#include <optional>
#include <string>
#include <vector>

class PracticeServer;

/// The kingdom of all made-up lords and of the alliances.
inline constexpr int homeKingdom = 1;

/// An inhabitant of the kingdom as the others see him: one of some two hundred whom the practice server makes up from a seed, and
/// who grow as the world grows older, or somebody who plays. It is a copy.
struct Lord {
    std::string uid, name, pic;
    int picVer = 0;
    std::string language = "en", country;
    std::string allianceId;  // empty for none
    int rank = 0;            // in his alliance, see `AllianceRank`
    int level = 1, castleLevel = 1;
    int kingdom = homeKingdom, point = 0;  // where his city stands
    int64_t power = 0, kills = 0, losses = 0;
    int chapter = 0;    // of the campaign
    int hoursAway = 0;  // since he last played; 0 while he is on line
    bool isMadeUp = true;
};

/// All lords, the one who plays first. Ask once for an answer, and not each second.
std::vector<Lord> allLords(PracticeServer& server);
std::optional<Lord> lordOf(PracticeServer& server, const std::string& uid);
/// The one who plays.
Lord ownLord(PracticeServer& server);

/// What has become of a made-up lord since the seed. It is saved; "point", "power", "kills" and "losses" may be set there.
engine::Dictionary& changesOf(PracticeServer& server, const std::string& uid);
/// What `PracticeServer::player()` is for somebody who has played; null for a made-up lord.
engine::Dictionary* playerRecordOf(PracticeServer& server, const std::string& uid);
/// The records of all who have played on this device.
std::vector<engine::Ref<engine::Dictionary>> playerRecords(PracticeServer& server);

/// A lord in the words of member lists, searches and rankings, with his alliance's "abbr" and "alliancename".
engine::Dictionary* describeLord(PracticeServer& server, const Lord& lord);
