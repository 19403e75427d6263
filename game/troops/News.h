#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName armyCounted{"armyNumChange"};                  // soldiers, their wounded or strength
constexpr NewsName soldiersChanged{"msg_troops_change"};          // how many are at home
constexpr NewsName trainingChanged{"msg_update_army_data"};       // soldiers trained, called off, improved
constexpr NewsName promotionBegan{"msg_update_solider"};          // soldiers learn to be better
constexpr NewsName powerGained{"msg_collect_soldier_add_power"};  // the lord's power counts up
constexpr NewsName healingAnswered{"go.to.healthing"};            // the wounded are in treatment, or not
constexpr NewsName woundedChosen{"treatNumChange"};               // other numbers are to heal
constexpr NewsName formationChosen{"march_formation_change"};     // for the march that is planned
constexpr NewsName marchTimeChanged{"msg_troops_time"};           // the slowest soldier has changed
constexpr NewsName marchLoadChanged{"msg_troops_battle_load"};    // what the chosen can carry

// Nobody hears these.
constexpr NewsName recruitsTaken{"msg_quick_troops_harvest"};    // or could not be
constexpr NewsName soldiersChosen{"msg_troops_soldier_update"};  // for a march or the wall
constexpr NewsName generalsChosen{"msg_troops_battle"};          // for a march or the wall

}  // namespace News
