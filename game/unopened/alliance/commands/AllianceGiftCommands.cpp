/*
 * Keeps `allianceGifts` in step with the server's replies: one replaces the whole list, one marks
 * a gift as opened and one removes it. Only the removal posts news.
 */
#include "game/unopened/alliance/commands/AllianceGiftCommands.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/unopened/News.h"

using namespace engine;

namespace {

AllianceManager::ById<AllianceGiftInfo>& gifts() { return alliances().allianceGifts; }

}  // namespace

void AllianceShowGiftCommand::handleSuccess(Dictionary* params) {
    // Gifts that the reply no longer names must not linger.
    gifts().clear();
    for (auto* entry : recordsOf(params->array("gifts"))) {
        auto* gift = make<AllianceGiftInfo>();
        gift->updateInfo(entry);
        gifts()[gift->giftId] = gift;
    }
}

void OpenAllianceGiftCommand::handleSuccess(Dictionary*) {
    // The list may have been replaced meanwhile, so a missing gift is passed over.
    if (auto* gift = findObjectIn(gifts(), m_giftId)) gift->valid = 0;
}

void ClearAllianceGiftCommand::handleSuccess(Dictionary*) {
    gifts().erase(m_giftId);
    post(News::allianceGiftsChanged);
}
