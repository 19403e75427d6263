#pragma once

#include "game/chat/ChatLine.h"

namespace engine {
class Callback;
}

// What several screens do with the player's own alliance.

/// Whether an id is that of the player's alliance; never while he has none.
bool isOwnAlliance(const std::string& id);
/// Whether a tile's holder is on the player's side: a member of his alliance, or he himself while he has none.
bool isOwnSide(const std::string& allianceId, const std::string& uid);
/// Whether the player's rank is one of the two that manage his alliance.
bool isAllianceOfficer();
bool isAllianceLeader();
/// Tells the alliance's chat of something; a tap on it leads to the alliance.
void tellAllies(const ChatLine& notice);
template <class... Arguments>
void tellAllies(const char* key, const Arguments&... arguments) {
    tellAllies(ChatLine::ofGame(ChatPost::AllianceNotice, key, arguments...));
}
/// Whether the player's rank is too low to write to all members at once, which he is told then.
bool tellIfRankForbidsMail();
void writeToAllies();
/// Notes how many allies wait for the player's help, and has the badges show it.
void setHelpCount(int calls);
void openOwnTerritory();
void showAnnouncement(const std::string& text, engine::Callback* onRead = nullptr);
/// Whether the player may rewrite his alliance's announcement.
bool mayAnnounce();
void openAnnouncementToEdit();

/// The title of a button that leads to `askToLeaveAlliance`.
std::string titleOfLeaving();
/// Asks the player whether he wants to leave; a leader who is alone dissolves the alliance.
void askToLeaveAlliance();

/// Removes a member. The allies and open lists hear of it once the server agrees.
void kickMember(const std::string& uid, const std::string& name);
