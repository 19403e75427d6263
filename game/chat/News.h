#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName chatChanged{"chat_update"};              // lines, names or kept words
constexpr NewsName silencedChanged{"chat_ban"};             // who may not speak
constexpr NewsName blockedChanged{"refreshShieldPanel"};    // whom the player doesn't hear
constexpr NewsName roomPrepared{"mail.room.name.refresh"};  // the letter becomes a room

}  // namespace News
