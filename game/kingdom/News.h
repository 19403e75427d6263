#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName lordsRanked{"server.rank"};                   // the command that asked
constexpr NewsName alliancesRanked{"alliance.rank"};             // the command that asked
constexpr NewsName todaysDonorsRanked{"al.donate.rank.today"};   // the command that asked
constexpr NewsName weeksDonorsRanked{"al.donate.rank.week"};     // the command that asked
constexpr NewsName allDonorsRanked{"al.donate.rank.all"};        // the command that asked
constexpr NewsName appointingTapped{"appointed_cell_success"};   // the office's id
constexpr NewsName dismissalTapped{"remove_cell_success"};       // the office's id
constexpr NewsName officerDismissed{"remove_appoint_officer"};   // the office's id
constexpr NewsName kingdomFlagChanged{"kingdom_banner_change"};  // the country's code
constexpr NewsName kingdomFlagTapped{"select_banner_cell"};      // the country's code
constexpr NewsName kingdomRenamed{"kingdom_name_change"};        // the king has chosen
constexpr NewsName palaceChanged{"kingdom_palace_change"};       // the chosen one

// Nobody hears these.
constexpr NewsName throneRoundCame{"getCrossWorldDataBack"};  // the server's reply
constexpr NewsName throneRoundsCame{"getzodiacAllDataBack"};  // the server's reply

}  // namespace News
