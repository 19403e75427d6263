#pragma once

#include "host/server/people/Lords.h"

class PracticeServer;

// A player's call for help goes with him from one alliance to the next: his work can be helped only once.

void takeCallsAlong(PracticeServer& server, engine::Dictionary& alliance, const Lord& leaver);
void bringCalls(PracticeServer& server, engine::Dictionary& alliance, const Lord& newcomer);
