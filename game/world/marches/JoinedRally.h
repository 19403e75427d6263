#pragma once

#include <string>

struct MarchInfo;

/// The player's march in a rally that an ally leads, by the uuid of the leader's march. Null also for who has yet to reach the
/// leader, or has come too late: what the rally does, it does without him.
MarchInfo* findOwnInRally(const std::string& leader);
