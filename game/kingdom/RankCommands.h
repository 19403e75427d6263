#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Fetches a leaderboard into one of the `RankLists`. "server.rank" is posted for those of players and "alliance.rank" for the
/// others, both with the command's name; for donations the command's name is itself what is posted.
class RankListCommand : public DialogCommand, public Query {
protected:
    enum List {
        Players,
        Alliances,
        WeekKills,
        WeekLosses,
        EnemyKills,
        EnemyPlunder,
        Throne,
        DonatedEver,
        DonatedToday,
        DonatedThisWeek
    };

    RankListCommand(std::string_view name, List list) : DialogCommand(name), m_list(list) {}
    void handleSuccess(engine::Dictionary* params) override;

private:
    List m_list;
};

class PlayerRankListCommand : public RankListCommand {
public:
    PlayerRankListCommand() : RankListCommand("server.rank", Players) {}
};

class PlayerKillRankListCommand : public RankListCommand {
public:
    PlayerKillRankListCommand() : RankListCommand("kill.rank", Players) {}
};

class PlayerBuildingRankListCommand : public RankListCommand {
public:
    PlayerBuildingRankListCommand() : RankListCommand("building.rank", Players) {}
};

class PlayerLevelRankListCommand : public RankListCommand {
public:
    PlayerLevelRankListCommand() : RankListCommand("level.rank", Players) {}
};

class CarbonRankListCommand : public RankListCommand {
public:
    CarbonRankListCommand() : RankListCommand("city.monster.rank", Players) {}
};

class AllianceRankListCommand : public RankListCommand {
public:
    AllianceRankListCommand() : RankListCommand("alliance.rank", Alliances) {}
};

class AllianceKillRankListCommand : public RankListCommand {
public:
    AllianceKillRankListCommand() : RankListCommand("kill.al.rank", Alliances) {}
};

class AllianceTerritoryRankListCommand : public RankListCommand {
public:
    AllianceTerritoryRankListCommand() : RankListCommand("alliance.territory.rank", Alliances) {}
};

class AllianceKillRankWeekCommand : public RankListCommand {
public:
    AllianceKillRankWeekCommand() : RankListCommand("al.kill.rank.week", WeekKills) {}
};

class AllianceDeadRankWeekCommand : public RankListCommand {
public:
    AllianceDeadRankWeekCommand() : RankListCommand("al.dead.rank.week", WeekLosses) {}
};

class AllianceEnemyKillRankWeekCommand : public RankListCommand {
public:
    AllianceEnemyKillRankWeekCommand() : RankListCommand("al.enemy.kill.rank.week", EnemyKills) {}
};

class AllianceEnemyPlunderRankWeekCommand : public RankListCommand {
public:
    AllianceEnemyPlunderRankWeekCommand() : RankListCommand("al.enemy.plunder.rank.week", EnemyPlunder) {}
};

class ThroneKillWeekCommand : public RankListCommand {
public:
    ThroneKillWeekCommand() : RankListCommand("king.fight.kill.round", Throne) {}
};

class ThroneDeadWeekCommand : public RankListCommand {
public:
    ThroneDeadWeekCommand() : RankListCommand("king.fight.dead.round", Throne) {}
};

class AllianceDonateAllCommand : public RankListCommand {
public:
    AllianceDonateAllCommand() : RankListCommand("al.donate.rank.all", DonatedEver) {}
};

class AllianceDonateTodayCommand : public RankListCommand {
public:
    AllianceDonateTodayCommand() : RankListCommand("al.donate.rank.today", DonatedToday) {}
};

class AllianceDonateWeekCommand : public RankListCommand {
public:
    AllianceDonateWeekCommand() : RankListCommand("al.donate.rank.week", DonatedThisWeek) {}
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
