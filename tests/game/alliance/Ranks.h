#pragma once

#include "game/base/DeviceStore.h"
#include "game/models/State.h"
#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"

/// Gives the player another rank in his alliance, in the game and on the server. Its leader makes way for him.
inline void takeRank(PracticeServer& server, int rank) {
    auto& alliance = ownAlliance();
    auto setRank = [&](const std::string& uid, int newRank) { setMembership(server, uid, alliance.uid, newRank); };
    if (rank == AllianceRank::Leader) setRank(membersOf(server, alliance.uid).front().uid, AllianceRank::Officer);
    setRank(server.uid(), rank);
    alliance.rank = rank;
}

/// Lists of members show those of every rank, as if the player had unfolded them all.
inline void unfoldRanks() { deviceStore().set("alliance_member_btn_status", "1,1,1,1,1,1"); }

/// Has another lord of this device join the player's alliance.
inline void bringAlong(PracticeServer& server, std::string_view uid, int rank = AllianceRank::Lowest) {
    auto player = server.uid();
    server.changePlayer(uid);  // who has never played has no record yet
    server.changePlayer(player);
    setMembership(server, std::string(uid), ownAlliance().uid, rank);
}
