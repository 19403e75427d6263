#pragma once

#include "engine/base/Values.h"

#include <string>

/// An account of another platform that is bound to the player's.
class UserPlatformInfo {
public:
    void parse(const engine::Dictionary* data);

    /// The name to show. The device remembers it, the server does not.
    std::string getBindName();
    void setBindName(const std::string& name);

    std::string bindPf;
    std::string bindId;
    std::string bindName;
};
