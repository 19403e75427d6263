#pragma once

#include "game/base/ProcessObject.h"

#include <string_view>

/// Tells the channel's crash reports whom they concern.
class Crash : public ProcessObject<Crash> {
public:
    void setUserIdentifier(std::string_view name);

    // Nothing in the game calls these. They are fixed reports, to try a channel's service with.
    void reportException();
    void leaveBreadcrumb();
};
