#pragma once

#include "game/buildings/queues/QueueController.h"
#include "game/net/BannerCommand.h"
#include "game/net/Query.h"

// The requests of the queue controller, which also knows what their answers mean.

class QueueCommand : public CommandBase {
protected:
    using Answer = void (QueueController::*)(const engine::Dictionary* params);

    QueueCommand(std::string_view name, Answer answer, CheckType check = CheckType::AlwaysSend,
                 engine::Dictionary* checkDict = nullptr)
        : CommandBase(name, check, checkDict), m_answer(answer) {}
    void handleSuccess(engine::Dictionary* params) override { (queues().*m_answer)(params); }

private:
    Answer m_answer;
};

class QueueOpenCommand : public QueueCommand {
public:
    explicit QueueOpenCommand(const std::string& queue) : QueueCommand("queue.open", &QueueController::endOpenQueue) {
        putParam("uuid", queue);
    }
};

class QueueFinishCommand : public QueueCommand {
public:
    explicit QueueFinishCommand(const std::string& queue) : QueueCommand("queue.finish", &QueueController::endFinishQueue) {
        putParam("uuid", queue);
    }
};

class QueueCancelCommand : public QueueCommand {
public:
    explicit QueueCancelCommand(const std::string& queue) : QueueCommand("queue.cancel", &QueueController::endCancelQueue) {
        putParam("uuid", queue);
        setRefusalNotice(RefusalNotice::Banner);
    }
};

class QueueRentCommand : public QueueCommand {
public:
    /// `checkDict` names what must not be rented twice at the same time; null for no such check.
    QueueRentCommand(const std::string& queue, int seconds, engine::Dictionary* checkDict)
        : QueueCommand("queue.rent", &QueueController::endRentQueue, checkDict ? CheckType::SameValues : CheckType::AlwaysSend,
                       checkDict) {
        putParam("qUUID", queue);
        putParam("rentTime", seconds);
        setRefusalNotice(RefusalNotice::Banner);
    }
};

/// Asks what the material workshop is at: there the server begins one item after the other without being asked.
class QueueRefreshCommand : public QueueCommand, public Query {
public:
    QueueRefreshCommand() : QueueCommand("queue.tool", &QueueController::endRefreshMateQueue) {}
};

/// Speeds a queue up, with items or for gold. Who fails to hear that it worked has to take back what was done beforehand.
class QueueCCDCommand : public BannerCommand {
public:
    QueueCCDCommand(const QueueInfo& queue, const std::string& itemUuid, int gold);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    int m_qid;
    std::string m_job;  // the key of the work that is sped up
    int m_gold;
};
