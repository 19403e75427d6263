/*
 * Builds the speed-up request from a queue and, on success, reports the gold spent and hands the
 * reply, with the work's key noted at sending, to `endCCDQueue`.
 */
#include "game/buildings/queues/QueueCommands.h"

#include "game/channel/Analytics.h"

QueueCCDCommand::QueueCCDCommand(const QueueInfo& queue, const std::string& itemUuid, int gold)
    : BannerCommand("queue.ccd"), m_qid(queue.qid), m_job(queue.key), m_gold(gold) {
    putParam("qUUID", queue.uuid);
    putParam("itemUUID", itemUuid);
    putParam("isGold", gold);
}

void QueueCCDCommand::handleSuccess(engine::Dictionary* params) {
    if (m_gold > 0) Analytics::getInstance()->onPurchase(std::to_string(m_qid), "1", m_gold, "cd");
    queues().endCCDQueue(params, m_job);
}
