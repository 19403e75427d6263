#include "game/mail/commands/MailRewardCommands.h"

#include "game/base/News.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/mail/News.h"
#include "game/mail/store/MailStore.h"
#include "game/models/Fields.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"

using namespace engine;

namespace {

/// Takes over what a mail has given, and shows it. The reward controller applies all but the alliance points.
void takeRewards(const Dictionary* params) {
    readPresent(params, {{"alliancepoint", ownAlliance().alliancepoint}});
    // The items fly first: once the bag holds them, it can't tell how many are new.
    if (auto* items = params->array("goods"); !items->empty()) rewardFlights().flyToolReward(items);
    if (auto* gains = rewardFlights().retReward(params); gains && !gains->empty()) rewardFlights().flyReward(gains);
}

}  // namespace

MailGetRewardCommand::MailGetRewardCommand(const std::string& uid, int type)
    : MailCommand("mail.reward", RefusalNotice::Dialog), m_uid(uid), m_type(type) {
    putParam("uid", uid);
    putParam("type", type);
}

void MailGetRewardCommand::handleSuccess(Dictionary* params) {
    ChatServiceVantor::setMailRewardStatus(m_uid, m_type);
    if (auto* mail = MailStore::findMail(m_uid)) mail->rewardStatus = 1;
    takeRewards(params);
    postRewardNews();
}

void MailGetRewardCommand::postRewardNews() const { post(News::mailRewardAnswered, TextValue::create(m_uid)); }

void MailBatchRewardCommand::handleSuccess(Dictionary* params) {
    takeRewards(params);
    reloadMails(params);
    m_marked.endRewardAllOpMails();
}

/// Marks the rooms as read, too: the server's mailbox knows nothing of them.
void MailReadAllCommand::handleSuccess(Dictionary* params) {
    MailBatchRewardCommand::handleSuccess(params);
    if (m_readsRooms) ChatRooms::readAll();
}
