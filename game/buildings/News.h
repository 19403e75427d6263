#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName workBegan{"msg_queue_add"};                               // a queue is taken
constexpr NewsName workEnded{"msg_queue_remove"};                            // a queue is free
constexpr NewsName workTimeChanged{"msg_queue_time_update"};                 // a queue ends at another time
constexpr NewsName workTimeUp{"msg_queue_refresh_update"};                   // a countdown is at its end
constexpr NewsName workFinishedAtOnce{"msg_quick_troops"};                   // the workplace; whether its screen is open
constexpr NewsName buildingsChanged{"msg_refreash_build_upgrade"};           // a level, or what it brings
constexpr NewsName castleLevelChanged{"msg_update_castle_level"};            // the castle looks different
constexpr NewsName castleOpensMore{"msg_funbuild_open"};                     // its new level brings something
constexpr NewsName buildingBoosted{"msg_build_function_effect"};             // the building's key
constexpr NewsName requirementMissed{"msg_build_cell"};                      // what is lacking blinks
constexpr NewsName buildingWorkBegan{"msg_show_time_bar"};                   // the building's key
constexpr NewsName buildingTimeChanged{"msg_check_time"};                    // the building's key
constexpr NewsName productsTaken{"msg_remove_state"};                        // the building's key
constexpr NewsName moveMarked{"msg_move_build"};                             // a chosen place; -1 at first
constexpr NewsName lastMoveTakenBack{"msg_cancel_last_move_build"};          // the place that was chosen
constexpr NewsName movingEnded{"msg_cancel_build"};                          // nothing is being moved now
constexpr NewsName buildingsMoved{"msg_finish_move_build"};                  // both buildings and places
constexpr NewsName groundOpened{"msg_unlock_tile"};                          // the place or its group
constexpr NewsName passersByMayTalk{"msg_person_talk"};                      // the streets have something to say
constexpr NewsName cityFireChanged{"msg_show_city_fire"};                    // it burns, or no more
constexpr NewsName buildingsRead{"_msg_transition_finished"};                // from the server's list
constexpr NewsName threatChanged{"enemy_info_change"};                       // somebody marches here, or none
constexpr NewsName sightingsChanged{"enemy_info_list_change"};               // what the watchtower sees
constexpr NewsName sightingOver{"msg_watch_tower"};                          // a march has arrived or left
constexpr NewsName dragonBuildingPlaced{"DS_INIT_DIRECT_CHANGE"};            // its key; the work begins
constexpr NewsName dragonBuildingBegun{"DS_FUN_BUILD_INIT_END"};             // the building's key
constexpr NewsName dragonBuildingRefused{"DS_CREATE_BUILD_HAS_ERROR"};       // the building's key
constexpr NewsName dragonBuildingBuilt{"DS_FUN_BUILD_CHANGE_END"};           // the building's key
constexpr NewsName dragonUpgradeEnded{"DS_FUN_BUILD_UPING_END_END"};         // the building's key
constexpr NewsName dragonUpgradeFailed{"DS_FUN_BUILD_UPING_ERROR_END"};      // the building's key
constexpr NewsName dragonDemolitionFailed{"DS_FUN_BUILD_NORMAL_ERROR_END"};  // the building's key
constexpr NewsName dragonWorkCancelled{"DS_FUN_BUILD_CANCEL_OTH_END"};       // the building's key
constexpr NewsName dragonBuildingRests{"DS_FUN_BUILD_NORMAL_ING"};           // the building's key, each second
constexpr NewsName dragonBuildingMayShowState{"DS_FUN_BUILD_CANSHOWSTATE"};  // the building's key, each second
constexpr NewsName dragonWorkGoesOn{"DS_BUILD_SETTIME"};                     // the building's key, each second

// Nobody posts these.
constexpr NewsName speedUpsOutdated{"updateprop"};  // the queue's id

// Nobody hears these.
constexpr NewsName buildingCompleted{"msg_build_change"};  // its hints are told

}  // namespace News
