/*
 * Defines the commands that fetch leaderboards, in two kinds. Those derived from RankListCommand
 * pair a server command with a board: the reply fills the board, and news with the command's name
 * tells the screens to read it. The others at the end store nothing and post nothing, so their
 * sender must take the reply himself. A screen that shares a board or its news with others has to
 * compare the name it hears with the one it asked for.
 */
#pragma once

#include "game/kingdom/RankBoards.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

#include <functional>

/// Fetches a leaderboard. Its news are then posted with the command's name, for commands may share a board.
class RankListCommand : public DialogCommand, public Query {
protected:
    // The template ends here: the type of the entries is hidden in m_refill, so that the class
    // itself needs no parameter. The board is captured by reference and must outlive the command,
    // as the constants in RankBoards do; a temporary would dangle.
    template <class Entry>
    RankListCommand(std::string_view name, const RankBoard<Entry>& board)
        : DialogCommand(name), m_refill([&board](auto& reply) { board.refill(reply); }), m_news(board.news) {}
    void handleSuccess(engine::Dictionary* params) override;

private:
    // Holds the typed refill of the board, to be called with the reply.
    std::function<void(const engine::Dictionary&)> m_refill;
    // Copied from the board. Boards that name no news of their own get alliancesRanked.
    NewsName m_news;
};

// This and the following commands on the players' board overwrite each other's places, and the
// player's own place with them.
class PlayerRankListCommand : public RankListCommand {
public:
    PlayerRankListCommand() : RankListCommand("server.rank", RankBoards::players) {}
};

// Posts lordsRanked like the command above, but with "kill.rank", by which a listener tells them
// apart.
class PlayerKillRankListCommand : public RankListCommand {
public:
    PlayerKillRankListCommand() : RankListCommand("kill.rank", RankBoards::players) {}
};

class PlayerBuildingRankListCommand : public RankListCommand {
public:
    PlayerBuildingRankListCommand() : RankListCommand("building.rank", RankBoards::players) {}
};

class PlayerLevelRankListCommand : public RankListCommand {
public:
    PlayerLevelRankListCommand() : RankListCommand("level.rank", RankBoards::players) {}
};

// Fills the players' board too, whatever its name suggests.
class CarbonRankListCommand : public RankListCommand {
public:
    CarbonRankListCommand() : RankListCommand("city.monster.rank", RankBoards::players) {}
};

// The board names no news, so the default alliancesRanked is posted.
class AllianceRankListCommand : public RankListCommand {
public:
    AllianceRankListCommand() : RankListCommand("alliance.rank", RankBoards::alliances) {}
};

// Replaces what "alliance.rank" has put on the board, as does the territory ranking below.
class AllianceKillRankListCommand : public RankListCommand {
public:
    AllianceKillRankListCommand() : RankListCommand("kill.al.rank", RankBoards::alliances) {}
};

class AllianceTerritoryRankListCommand : public RankListCommand {
public:
    AllianceTerritoryRankListCommand() : RankListCommand("alliance.territory.rank", RankBoards::alliances) {}
};

// Has a board to itself, but not its own news: it posts alliancesRanked, as the alliances' board
// does, here with "al.kill.rank.week".
class AllianceKillRankWeekCommand : public RankListCommand {
public:
    AllianceKillRankWeekCommand() : RankListCommand("al.kill.rank.week", RankBoards::weekKills) {}
};

class AllianceDeadRankWeekCommand : public RankListCommand {
public:
    AllianceDeadRankWeekCommand() : RankListCommand("al.dead.rank.week", RankBoards::weekLosses) {}
};

// This board has no place for the player's side, so placeOfPlayer gives 0 after any reply.
class AllianceEnemyKillRankWeekCommand : public RankListCommand {
public:
    AllianceEnemyKillRankWeekCommand() : RankListCommand("al.enemy.kill.rank.week", RankBoards::enemyKills) {}
};

class AllianceEnemyPlunderRankWeekCommand : public RankListCommand {
public:
    AllianceEnemyPlunderRankWeekCommand() : RankListCommand("al.enemy.plunder.rank.week", RankBoards::enemyPlunder) {}
};

// Shares its board with the ranking of the dead below. If both are asked for, the reply handled
// last decides what the board holds.
class ThroneKillWeekCommand : public RankListCommand {
public:
    ThroneKillWeekCommand() : RankListCommand("king.fight.kill.round", RankBoards::throne) {}
};

class ThroneDeadWeekCommand : public RankListCommand {
public:
    ThroneDeadWeekCommand() : RankListCommand("king.fight.dead.round", RankBoards::throne) {}
};

// The three rankings of donations have a board and news each, so none overwrites another. They
// read "donateRank" from the reply and keep no own place.
class AllianceDonateAllCommand : public RankListCommand {
public:
    AllianceDonateAllCommand() : RankListCommand("al.donate.rank.all", RankBoards::donatedEver) {}
};

class AllianceDonateTodayCommand : public RankListCommand {
public:
    AllianceDonateTodayCommand() : RankListCommand("al.donate.rank.today", RankBoards::donatedToday) {}
};

class AllianceDonateWeekCommand : public RankListCommand {
public:
    AllianceDonateWeekCommand() : RankListCommand("al.donate.rank.week", RankBoards::donatedThisWeek) {}
};

// The best of the alliances' events, of which only the sender hears: the monsters' siege ("ms"), and the contests on the
// territory against players ("ptf") and monsters ("maf").

class GeAlliancetRankInfoCommand : public CommandBase, public Query {
public:
    GeAlliancetRankInfoCommand() : CommandBase("ms.get.top.info") {}
};

class GetUserRankInfoCommand : public CommandBase, public Query {
public:
    GetUserRankInfoCommand() : CommandBase("ms.get.user.top.info") {}
};

class GetPTFUserRankInfoCommand : public CommandBase, public Query {
public:
    GetPTFUserRankInfoCommand() : CommandBase("ptf.get.user.top.history") {}
};

class GetPTFAllianceRankInfoCommand : public CommandBase, public Query {
public:
    GetPTFAllianceRankInfoCommand() : CommandBase("ptf.get.alliance.top.history") {}
};

class GetMAFUserRankInfoCommand : public CommandBase, public Query {
public:
    GetMAFUserRankInfoCommand() : CommandBase("maf.get.user.top.history") {}
};

class GetMAFAllianceRankInfoCommand : public CommandBase, public Query {
public:
    GetMAFAllianceRankInfoCommand() : CommandBase("maf.get.alliance.top.history") {}
};

class GePTFRankInfoCommand : public CommandBase, public Query {
public:
    GePTFRankInfoCommand() : CommandBase("ptf.get.top.info") {}
};

class GeMAFRankInfoCommand : public CommandBase, public Query {
public:
    GeMAFRankInfoCommand() : CommandBase("maf.get.top.info") {}
};

class GeMAFMonsterInfoCommand : public CommandBase, public Query {
public:
    GeMAFMonsterInfoCommand() : CommandBase("maf.get.monster.info") {}
};
