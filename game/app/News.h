#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName appReturned{"applicationWillEnterForeground"};   // from behind other apps
constexpr NewsName playerReturned{"msg_player_is_back"};            // true after more than half a minute
constexpr NewsName dayChanged{"msg_day_change"};                    // the server's new day has begun
constexpr NewsName sceneChanged{"scene_changed"};                   // another scene or view in front
constexpr NewsName sceneEntered{"msgSceneChangeFinish"};            // a new scene is all there
constexpr NewsName connectingFailedAgain{"msg_show_loadings_fqa"};  // the second try failed, too

// Java posts these, by their texts.
constexpr NewsName phoneShaken{"MUserShake"};  // the player shakes his phone

// Nobody posts these.
constexpr NewsName commandLostConnection{"msg_command_connection_lost"};  // a command found no line

}  // namespace News
