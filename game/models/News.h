#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName resourcesChanged{"city_resources_update"};  // gold, goods or room for them

}  // namespace News
