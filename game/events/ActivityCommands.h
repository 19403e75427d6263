#pragma once

#include "game/net/CommandBase.h"

/// Asks where the boss of an event stands, and goes there.
class GetACTBossCommand : public CommandBase {
public:
    GetACTBossCommand() : CommandBase("get.act.boss.point") { setRefusalNotice(RefusalNotice::Banner); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks what the player has done in the game's first year.
class AnniversaryGetCommand : public CommandBase {
public:
    AnniversaryGetCommand() : CommandBase("1year.info") { setRefusalNotice(RefusalNotice::Banner); }
};

/// The popup of the activities has opened.
class ActPopTimesCommand : public CommandBase {
public:
    ActPopTimesCommand();
};

// Events that count points

/// Asks for the one that is on.
class ActivityEventCommand : public CommandBase {
public:
    ActivityEventCommand() : CommandBase("score.login") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for its aims and rewards.
class GetActivityDetailCommand : public CommandBase {
public:
    GetActivityDetailCommand() : CommandBase("score.info") {}
};

/// Asks for what has happened in an alliance's event before a time.
class ActivityEventsCommand : public CommandBase {
public:
    ActivityEventsCommand(const std::string& lastEventTime, const std::string& activityType) : CommandBase("activity.event") {
        putParam("lastEventTime", lastEventTime);
        putParam("activityType", activityType);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};

class ActivityScoreHistoryCommand : public CommandBase {
public:
    ActivityScoreHistoryCommand() : CommandBase("score.history") { setRefusalNotice(RefusalNotice::Dialog); }
};

class ActivityLastHistoryCommand : public CommandBase {
public:
    ActivityLastHistoryCommand() : CommandBase("score.top.history") { setRefusalNotice(RefusalNotice::Dialog); }
};

// Events in which goods are exchanged, on behalf of `ActivityController`

/// Asks for the offers of some.
class GetAct6ExcDataCommand : public CommandBase {
public:
    explicit GetAct6ExcDataCommand(const std::string& ids) : CommandBase("act.exchange") {
        putParam("ids", ids);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Has the offers of one replaced.
class Act6RefreshCommand : public CommandBase {
public:
    explicit Act6RefreshCommand(const std::string& actId) : CommandBase("act.ex.flush"), m_actId(actId) {
        putParam("actId", actId);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string m_actId;
};

/// Takes an offer.
class Act6ExcCommand : public CommandBase {
public:
    Act6ExcCommand(const std::string& id, int type) : CommandBase("act.ex.reward"), m_id(id), m_type(type) {
        putParam("id", id);
        putParam("type", type);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string m_id;
    int m_type;
};
