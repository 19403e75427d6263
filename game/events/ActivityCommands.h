#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"
#include "game/ui/popups/Whereabouts.h"

/// Asks where the boss of an event stands, and goes there.
class GetACTBossCommand : public BannerCommand, public Query {
public:
    GetACTBossCommand() : BannerCommand("get.act.boss.point") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    Whereabouts m_whereabouts;
};

/// Asks what the player has done in the game's first year.
class AnniversaryGetCommand : public BannerCommand, public Query {
public:
    AnniversaryGetCommand() : BannerCommand("1year.info") {}
};

/// The popup of the activities has opened.
class ActPopTimesCommand : public CommandBase {
public:
    ActPopTimesCommand();
};

// Events that count points

/// Asks for the event that counts points, if one is on.
class ActivityEventCommand : public DialogCommand, public Query {
public:
    ActivityEventCommand() : DialogCommand("score.login") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for the aims and rewards of the event that counts points.
class GetActivityDetailCommand : public CommandBase, public Query {
public:
    GetActivityDetailCommand() : CommandBase("score.info") {}
};

// Nothing in the game uses this class.
/// Asks for what has happened in an alliance's event before a time.
class ActivityEventsCommand : public DialogCommand, public Query {
public:
    ActivityEventsCommand(const std::string& lastEventTime, const std::string& activityType) : DialogCommand("activity.event") {
        putParam("lastEventTime", lastEventTime);
        putParam("activityType", activityType);
    }
};

/// Asks for the player's scores, stage by stage.
class ActivityScoreHistoryCommand : public DialogCommand, public Query {
public:
    ActivityScoreHistoryCommand() : DialogCommand("score.history") {}
};

/// Asks for the winners of past events.
class ActivityLastHistoryCommand : public DialogCommand, public Query {
public:
    ActivityLastHistoryCommand() : DialogCommand("score.top.history") {}
};

// Events in which goods are exchanged, on behalf of `ActivityController`

/// Asks for the offers of some exchange events.
class GetAct6ExcDataCommand : public DialogCommand, public Query {
public:
    explicit GetAct6ExcDataCommand(const std::string& ids) : DialogCommand("act.exchange") { putParam("ids", ids); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Has the offers of an exchange event replaced.
class Act6RefreshCommand : public DialogCommand {
public:
    explicit Act6RefreshCommand(const std::string& actId) : DialogCommand("act.ex.flush"), m_actId(actId) {
        putParam("actId", actId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string m_actId;
};

/// Takes an offer.
class Act6ExcCommand : public DialogCommand {
public:
    Act6ExcCommand(const std::string& id, int type) : DialogCommand("act.ex.reward"), m_id(id), m_type(type) {
        putParam("id", id);
        putParam("type", type);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string m_id;
    int m_type;
};
