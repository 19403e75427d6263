#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName researchEnded{"_science_research_finish"};                 // the research's id
constexpr NewsName researchStateChanged{"msg_science_cell_state"};            // one has begun or ended
constexpr NewsName researchOrdered{"msg_research_ordered"};                   // the way back skips the categories
constexpr NewsName researchRead{"msg.science.data.refresh"};                  // for the screen of all research
constexpr NewsName researchReadForBuildings{"msg.science.showdata.refresh"};  // for the screens of buildings
constexpr NewsName researchPowerGained{"msg_science_power_add"};              // it flies from the academy
constexpr NewsName allianceResearchChanged{"msg_al_science_push"};            // the research's id
constexpr NewsName donatedPointsChanged{"msg_al_science_point"};              // the player's own
constexpr NewsName researchDonationAnswered{"msg_science_donate"};            // taken or refused
constexpr NewsName allianceResearchRead{"msg_update_all_sc_da"};              // all of it is there

}  // namespace News
