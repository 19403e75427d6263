#pragma once

#include "game/buildings/FunBuildController.h"
#include "game/models/city/ResourceInfo.h"

/// The castle level that a resource begins with.
inline int castleLevelFor(int resource) {
    auto& settings = city().settings;
    return resource == Resource::Iron ? settings.ironLevel : resource == Resource::Stone ? settings.stoneLevel : 0;
}
