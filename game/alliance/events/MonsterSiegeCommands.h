/*
 * Names three requests about the monsters' siege, none of which sets parameters here. The two that
 * ask also derive from Query, while the one that starts the siege is a plain DialogCommand.
 */
#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Asks how the siege of the alliance stands.
class MonsterSiegeActivityInfoCommand : public DialogCommand, public Query {
public:
    MonsterSiegeActivityInfoCommand() : DialogCommand("monster.siege.activity.info") {}
};

class MonsterSiegeRewardInfoCommand : public DialogCommand, public Query {
public:
    MonsterSiegeRewardInfoCommand() : DialogCommand("monster.siege.reward.info") {}
};

/// Calls the monsters.
class MonsterSiegeStartCommand : public DialogCommand {
public:
    MonsterSiegeStartCommand() : DialogCommand("monster.siege.start") {}
};
