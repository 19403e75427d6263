#pragma once

#include "game/models/State.h"
#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"

/// Gives the player another rank in his alliance, in the game and on the server. Its leader makes way for him.
inline void takeRank(PracticeServer& server, int rank) {
    auto& alliance = ownAlliance();
    if (rank == AllianceRank::Leader) setMembership(server, membersOf(server, alliance.uid).front().uid, alliance.uid, rank - 1);
    setMembership(server, server.uid(), alliance.uid, rank);
    alliance.rank = rank;
}
