#pragma once

#include "host/server/people/Lords.h"
#include "host/server/PracticeServer.h"

// All that is said stands in `world("chat")`. A channel or a room has its newest "lines", oldest first, and their last "seqId".

/// The kingdom's or the player's alliance's, by its `ChatChannel`; null for none. It has an "id".
engine::Dictionary* channelOf(PracticeServer& server, int type);
/// One of the player's rooms, or null. It has "id", "name", "founder" and its "members" by uid.
engine::Dictionary* roomOf(PracticeServer& server, const std::string& id);

/// Signs a line with its sender, numbers it and keeps it.
void addLine(PracticeServer& server, engine::Dictionary& channel, const Lord& sender, engine::Dictionary& line);
/// Says a line in a `ChatChannel`: signs, numbers and keeps it, with its time. The player hears it.
void speak(PracticeServer& server, int type, const Lord& sender, engine::Dictionary* line);
/// Copies of the lines with these numbers, oldest first.
engine::Array* linesBetween(const engine::Dictionary& channel, int64_t first, int64_t last);
/// What "chat.get.new" tells of a channel or a room: the newest page of what the request's "params" lack.
engine::Dictionary* newsOf(const engine::Dictionary& channel, int serviceChannel, const engine::Dictionary& request);

/// "banTime" and "banGmName" while a player is silenced; else null.
engine::Dictionary* banOf(PracticeServer& server, const std::string& uid);

/// Whether the player wants to hear no more from somebody.
bool isBlocked(PracticeServer& server, const std::string& uid);

/// Has somebody speak in a `ChatChannel` in a few seconds.
void expectAnswer(PracticeServer& server, int type);
