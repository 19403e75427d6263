#pragma once

#include "engine/base/Object.h"

#include <map>
#include <string>
#include <string_view>

/// Tells the channel's advertisers what became of their players.
class AdTracking : public engine::Object {
public:
    static AdTracking* getInstance();

    void onRegister(std::string_view userId);
    void onLevelUp(const std::map<std::string, std::string>& values);
};
