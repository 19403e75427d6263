#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName allianceGrew{"al.data.back"};                                // its level or land
constexpr NewsName allianceGroundChanged{"msg_mark_line_al"};                   // membership, borders or rally point
constexpr NewsName memberChanged{"msg_alliance_data_change"};                   // who has gone, or who has a new rank
constexpr NewsName leaderChanged{"msg_alliance_Leader_change"};                 // the former leader and his rank
constexpr NewsName membersCame{"msg_alliance_member_data"};                     // all of them are known
constexpr NewsName rankHeadingTapped{"alliance_rank_title_click"};              // which rank unfolds
constexpr NewsName announcementChanged{"msg_change_alliance_announce"};         // the alliance reads another
constexpr NewsName allianceFlagChanged{"msg_change_alliance_icon"};             // the alliance has another
constexpr NewsName settingOpened{"msg_alliance_fun_position"};                  // its kind; nothing when closed
constexpr NewsName boardWriterUnblocked{"refreshDataList"};                     // the block's uuid
constexpr NewsName leaderPortraitCame{"msg.alliance.head.update"};              // its address or name
constexpr NewsName allianceEventCame{"msg_add_alliance_event"};                 // one more line of history
constexpr NewsName applicantsCounted{"msg_change_alliance_apply_num"};          // how many wait at the door
constexpr NewsName applied{"msg_alliance_applied"};                             // the alliance that was asked
constexpr NewsName applicantAccepted{"msg_alliance_accept_one_player"};         // his uid
constexpr NewsName applicationsChanged{"msg_invites_data"};                     // one is answered
constexpr NewsName invitedCardLeaves{"msg_play_remove_invite_ani"};             // the uid of the invited
constexpr NewsName lordInvited{"msg_remove_one_invite_data"};                   // his uid
constexpr NewsName invitedCardGone{"msg_refresh_invite_data"};                  // the others close up
constexpr NewsName allianceDialogClosed{"msg_alert_alliance_view_close"};       // the list behind shows again
constexpr NewsName invitedToMove{"msg.invite.teleport.send.success"};           // an ally may come nearer
constexpr NewsName helpCallsCounted{"msg_alliance_help_num_change"};            // how many wait for the player
constexpr NewsName helpCalled{"msg_alliance_new_help"};                         // an ally's call
constexpr NewsName helpGiven{"msg_alliance_help_one_num"};                      // a call with one more helper
constexpr NewsName helpCallEnded{"msg_update_alliance_help_data"};              // the call or its id
constexpr NewsName warsCounted{"msg_change_alliance_military_num"};             // rallies and attacks on allies
constexpr NewsName warOutdated{"msg_update_alliance_war_cell_data"};            // the server knows more
constexpr NewsName rallyTroopsTapped{"msg_alliance_war_detail_cell_click"};     // their uuid
constexpr NewsName rallyTroopsDismissed{"MSG_ALLIANCE_QIANFAN"};                // the uid of their lord
constexpr NewsName rallyHastened{"msg_change_alliance_team_arrive_time"};       // march and new time
constexpr NewsName alliesTroopsTapped{"msg_yuan_jun_cell_click"};               // their uuid
constexpr NewsName alliesTroopsDismissed{"msg_remove_one_yuan_jun_cell"};       // the uuid of troops to send home
constexpr NewsName donated{"al.donate"};                                        // the server's reply
constexpr NewsName donationsCame{"al.donate.fresh"};                            // what can be given today
constexpr NewsName allianceShopChanged{"al.shop.show"};                         // its stock or the points
constexpr NewsName allianceShopStocked{"al.shop.buy.al"};                       // the item's id
constexpr NewsName boughtInAllianceShop{"al.shop.buy.usr"};                     // the item's id
constexpr NewsName territoryCame{"al.territory.data.back"};                     // the alliance's land and buildings
constexpr NewsName territoryKindTapped{"territory_info_cell_click"};            // the kind now unfolded
constexpr NewsName territoryFlagTapped{"select_territory_banner_cell"};         // the country's code
constexpr NewsName warehouseChecked{"check.if.storage.databack"};               // whether something is stored
constexpr NewsName warehouseLoadChosen{"current_load_change"};                  // the kind of goods
constexpr NewsName warehouseOwnerTapped{"msg_warehouse_detail_cell_click"};     // his uid
constexpr NewsName towerVictimTapped{"msg_territory_tower_detail_cell_click"};  // his uid
constexpr NewsName garrisonTapped{"msg_territory_info_detail_cell_click"};      // the uuid of troops
constexpr NewsName garrisonDismissed{"msg_territory_info_qianfan"};             // the uuid of troops to send home
constexpr NewsName minersTapped{"msg_territory_res_detail_cell_click"};         // the uuid of troops
constexpr NewsName minersDismissed{"msg_territory_res_qianfan"};                // the uuid of troops to send home

// Nobody hears these.
constexpr NewsName invitationWithdrawn{"msg_alliance_invites_data"};  // one less is invited
constexpr NewsName territoryRefused{"al.territory.data.backfail"};    // the land is not known

}  // namespace News
