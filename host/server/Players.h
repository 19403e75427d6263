#pragma once

#include "engine/base/Values.h"

#include <map>
#include <string>
#include <string_view>

/// The players whom the practice server knows, see `assets/server/players/`.
class Players {
public:
    /// All that is known of the one who plays, in the form in which the log-in sends it.
    engine::Dictionary* current();
    /// The player with this "uid" plays from now on. Says whether there is one.
    bool change(std::string_view uid);

private:
    void read();

    std::map<std::string, engine::Ref<engine::Dictionary>, std::less<>> m_players;  // by "uid"
    engine::Dictionary* m_current = nullptr;
};
