#pragma once

#include "host/server/PracticeServer.h"

/// Takes one of the player's artifacts and lets it work in a village, in place of the one that does.
void setUpArtifact(PracticeServer& server, engine::Dictionary& village, engine::Dictionary& item, Reply& reply);
