#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

class DragonBattleInfoCommand : public DialogCommand, public Query {
public:
    DragonBattleInfoCommand() : DialogCommand("dragon.battle.info") {}
};

/// Asks for the times at which battles are held.
class DragonBattleApplyInfoCommand : public DialogCommand, public Query {
public:
    DragonBattleApplyInfoCommand() : DialogCommand("dragon.battle.apply.info") {}
};

/// Enters the alliance for a battle, by the number of its time.
class DragonBattleApplyCommand : public DialogCommand {
public:
    explicit DragonBattleApplyCommand(int index) : DialogCommand("dragon.battle.apply") { putParam("index", index); }
};

/// Asks which members fight.
class DragonBattleAllianceInfoCommand : public DialogCommand, public Query {
public:
    DragonBattleAllianceInfoCommand() : DialogCommand("dragon.battle.alliance.info") {}
};

/// Lets a member fight, or not.
class DragonBattleAlliancePlayCommand : public DialogCommand {
public:
    DragonBattleAlliancePlayCommand(const std::string& uid, bool fights) : DialogCommand("dragon.battle.alliance.play") {
        putParam("uid", uid);
        putParam("state", int(fights));
    }
};

// Nothing in the game uses this class.
class DragonBattleEnterCommand : public DialogCommand {
public:
    DragonBattleEnterCommand() : DialogCommand("dragon.battle.enter") {}
};

// Nothing in the game uses this class.
class DragonBattlePlayCommand : public DialogCommand {
public:
    DragonBattlePlayCommand() : DialogCommand("dragon.battle.play") {}
};

// Nothing in the game uses this class.
class DragonBattlePlayerInfoCommand : public DialogCommand, public Query {
public:
    DragonBattlePlayerInfoCommand() : DialogCommand("dragon.battle.player.info") {}
};

class DragonBattleLeaveCommand : public DialogCommand {
public:
    DragonBattleLeaveCommand() : DialogCommand("dragon.battle.leave") {}
};

class DragonBattleRankCommand : public DialogCommand, public Query {
public:
    DragonBattleRankCommand() : DialogCommand("dragon.battle.rank") {}
};
