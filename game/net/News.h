#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName connectingFailed{"sfs_connect_error"};  // no line at this address

// Java posts these, by their texts.
constexpr NewsName connected{"NConnected"};            // the line is there
constexpr NewsName connectionLost{"NConnectionLost"};  // the line is dead
constexpr NewsName kickedOut{"LoginKick"};             // another device plays this lord

}  // namespace News
