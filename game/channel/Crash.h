#pragma once

#include "engine/base/Object.h"

#include <string_view>

/// Tells the channel's crash reports whom they concern.
class Crash : public engine::Object {
public:
    static Crash* getInstance();

    void setUserIdentifier(std::string_view name);
};
