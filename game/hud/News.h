#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName noticeUnneeded{"remove_hint"};             // the rolling line goes
constexpr NewsName playerHesitates{"msg.talk.open"};          // the old city speaks to him
constexpr NewsName experienceFlies{"msg.show.exp.particle"};  // towards the lord's portrait
constexpr NewsName powerFlies{"msg.show.power.particle"};     // towards the lord's power

}  // namespace News
