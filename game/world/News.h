#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName mapRefreshed{"worldMapRefresh"};                      // tiles are as told now
constexpr NewsName territoryChanged{"msg_territory_update"};             // the kind of alliance building
constexpr NewsName tileDetailCame{"msg.world.defail.view"};              // the server's reply
constexpr NewsName tileMenuChanged{"msg_tile_menu_change"};              // it has come or gone
constexpr NewsName tileMenuUnwanted{"msg_close_tile_info"};              // the player taps the HUD
constexpr NewsName tileMenuCloses{"msg_worldmap_autograph"};             // the map shows names again
constexpr NewsName marchChanged{"msg_march_update"};                     // the march's uuid
constexpr NewsName troopsCameHome{"msg_troops_back"};                    // soldiers at home are counted
constexpr NewsName militiaChanged{"msg_currentMilitiaMan"};              // how many stand ready
constexpr NewsName staminaChanged{"msg_currentStamine"};                 // how much the lord has
constexpr NewsName attemptsCame{"msg_daily_attempts"};                   // those left for today
constexpr NewsName relicFought{"msg_monster_update"};                    // the relic's tile
constexpr NewsName explorationTold{"world_monster_research_change"};     // what was found
constexpr NewsName catchTold{"world_fish_research_change"};              // what was caught
constexpr NewsName treasureMapsChanged{"msg.treasure.map.info.change"};  // where they lead
constexpr NewsName winPointsChanged{"msg.win.point_change"};             // they pay for skills in kingdoms' fights
constexpr NewsName fireworkLit{"showFirework"};                          // where, and by whom
constexpr NewsName kingdomsCame{"serverListBack"};                       // the server's reply
constexpr NewsName leavingKingdomConfirmed{"crossServerConfirm"};        // the player means it
constexpr NewsName movingPlaceChosen{"selectcityoverback"};              // 0 for the city, else the village
constexpr NewsName leaderPlaceCame{"getMemberPointBack"};                // the server's reply
constexpr NewsName bookmarkAdded{"world_favo_add"};                      // one more place is kept
constexpr NewsName bookmarksCame{"world_favo_get"};                      // all kept places

// Nobody hears these.
constexpr NewsName allianceMapRefetched{"worldAllianceRefresh"};  // a member has come or gone
constexpr NewsName freePlaceSought{"msg.get.nearest.point.end"};  // the server's reply

}  // namespace News
