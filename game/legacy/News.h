#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName cameraLeavesPlace{"msg_main_scence_savePos"};            // it will come back
constexpr NewsName cameraSent{"msg_move_to_position"};                      // place, scale and time
constexpr NewsName gossipWanted{"msg_talk_act"};                            // the speaker
constexpr NewsName fightGossipWanted{"msg_talk_cross_server_activity"};     // the speaker
constexpr NewsName speakerGone{"msg_talk_remove"};                          // the speaker
constexpr NewsName passersByMustRest{"msg_person_stop_talk"};               // the streets fall silent
constexpr NewsName soldierStepped{"msg_check_zorder"};                      // the soldier
constexpr NewsName soldierStopped{"msg_soldier_stop"};                      // the soldier
constexpr NewsName gatePulses{"msg_play_shadow"};                           // and the wall with it
constexpr NewsName gateRests{"msg_stop_shadow"};                            // and the wall with it
constexpr NewsName gatePressed{"msg_set_gary"};                             // and the wall with it
constexpr NewsName gateReleased{"msg_set_white"};                           // and the wall with it
constexpr NewsName harvestSwiped{"msg_res_get_action"};                     // the touch
constexpr NewsName skillHarvested{"msg_show_skill_harvest"};                // seconds of work, as text
constexpr NewsName harvestSkillUsed{"msg_change_scence_and_show_harvest"};  // the city shows the harvest
constexpr NewsName fortSkillUsed{"msg_show_fort_skill_effect"};             // the city shows its traps
constexpr NewsName trialTilePressed{"msg.cell.touched.began"};              // the tile
constexpr NewsName trialTileCrossed{"msg.cell.touched.moved"};              // the tile
constexpr NewsName trialChainBegan{"msg.training.cell.start.lining"};       // its element
constexpr NewsName trialTileChained{"msg.training.cell.added"};             // the tile and its place
constexpr NewsName trialTileFreed{"msg.training.cell.removed"};             // the tile
constexpr NewsName trialChainGone{"msg.training.cell.all.removed"};         // no tile is chosen
constexpr NewsName trialAttackBegan{"msg.start.atk"};                       // the chain's length
constexpr NewsName trialTileBurst{"msg.cell.boom"};                         // its place in the chain
constexpr NewsName trialBoostBegan{"msg.start.use.buf"};                    // blows are stronger
constexpr NewsName trialBoostEnded{"msg.cancel.use.buf"};                   // blows are as ever

// Nobody posts these.
constexpr NewsName cameraMustRest{"msg_stop_city_move"};  // the city stands still

}  // namespace News
