#pragma once

#include "engine/base/Object.h"

#include <string>

/// Keeper of the player's mail.
class MailController : public engine::Object {
public:
    static MailController* getInstance();

    /// The name of one of the six alliances that belong to nobody, by its number; empty for any other.
    static std::string getAllianceName(const std::string& number);
};
