#pragma once

#include "engine/base/Values.h"

#include <string>

class PracticeServer;

/// The way into a kingdom: its "id", "name", "ip", "zone" and "port". Null for one that is unknown.
engine::Dictionary* doorOf(PracticeServer& server, const engine::DictionaryKey& kingdom);

/// Who lives in which kingdom, and where the last game was: what the list of servers tells before anybody logs in. Of several
/// characters in a kingdom the game enters the one that was offered last.
class Characters {
public:
    explicit Characters(PracticeServer& server);

    /// The character with this "gameUid", "uuid" or "server"; null for none.
    engine::Dictionary* find(const char* key, const std::string& value) const;
    /// How many lords have been begun on this device.
    int count() const { return int(all().size()); }
    /// A new player, who begins as the newcomer does.
    engine::Dictionary& add(const std::string& kingdom);
    /// Moves a character to another kingdom. The list has that kingdom under the name by which he knows it.
    void move(engine::Dictionary& character, const std::string& kingdom);
    /// Has the way into the game lead to this character from now on.
    void offer(engine::Dictionary& character);
    /// Whether the way leads to a lord who has been begun, and has not played yet. It does until the game has fetched the list,
    /// even if the earlier lord logs in once more before.
    bool isNewLordAwaited() const;
    /// Puts the list on the web page as it is now.
    void publish() const;

private:
    void describe(engine::Dictionary& character) const;
    engine::Array* withLast(engine::Dictionary& last) const;
    engine::Array& all() const { return *m_list.array("playerList"); }

    PracticeServer& m_server;
    engine::Dictionary& m_list;
};
