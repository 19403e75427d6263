#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName firstDataRead{"InitFinish"};         // the game has all it needs
constexpr NewsName loginDataCame{"LoginInit"};          // the log-in's data are read
constexpr NewsName loginDataRefused{"LoginInitError"};  // the server gives no log-in data

}  // namespace News
