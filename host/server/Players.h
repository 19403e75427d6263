#pragma once

#include "engine/base/Values.h"

#include <string>
#include <string_view>

/// The players whom the practice server knows, and their world. They begin as `assets/server/` has them.
class Players {
public:
    Players();

    /// All that is known of the one who plays, in the form in which the log-in sends it.
    engine::Dictionary& current();
    /// What else is known of the one who plays.
    engine::Dictionary& kept(std::string_view subject);
    /// What else is known of somebody who has played.
    engine::Dictionary& keptOf(std::string_view uid, std::string_view subject);
    engine::Dictionary& world(std::string_view subject);
    /// The player with this "uid" plays from now on. Says whether there is one.
    bool change(std::string_view uid);
    /// Adds a player who begins as the newcomer does, and returns his "uid".
    std::string addNewcomer();

    /// All of it, as it is saved: "players" and "kept" by uid, and "world".
    engine::Dictionary& state() { return *m_state; }
    /// Takes over a saved state, before anybody plays. False when it is not whole.
    bool restore(engine::Dictionary& state);

private:
    engine::Dictionary& beginnings();
    engine::Dictionary& complete(std::string_view uid);

    engine::Ref<engine::Dictionary> m_state = engine::Dictionary::create();
    engine::Ref<engine::Dictionary> m_beginnings;  // what the files say of each player, by uid
    engine::Ref<engine::Dictionary> m_current;
    std::string m_uid;
    std::string m_newcomer;  // his uid
};
