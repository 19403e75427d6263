#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName loginWanted{"GameStart"};                    // the kingdom to enter is chosen
constexpr NewsName loggedIn{"LoginSucess"};                     // the server knows the player
constexpr NewsName mustLogInAgain{"msg_onRelogin"};             // the gate opens once more
constexpr NewsName serverChosen{"msg_server_refresh"};          // its id, or none
constexpr NewsName characterChosen{"msg_character_refresh"};    // the lord's id
constexpr NewsName packageCame{"msg.dynamic.download.finish"};  // the name of a downloaded package

}  // namespace News
