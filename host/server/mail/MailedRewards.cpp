/*
 * Turns promised rewards into a notice whose "rewardId" names them, and gives at once those that
 * no mail can hold. `mailRewards` splits the list, grants one part and passes the other through
 * `attachmentOf`.
 */
#include "host/server/mail/MailedRewards.h"

#include "game/base/text/Joined.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"

using namespace engine;

/// Rewards of these types fit into no mail, and the game learns of them by pushes.
static bool isGivenAtOnce(int type) { return type == Resource::Experience || type == Resource::Power; }

std::string attachmentOf(const Array& promised) {
    std::map<std::pair<int, int>, int64_t> amounts;  // by type and item
    for (auto& reward : recordsIn(promised)) {
        auto* item = reward->as<Dictionary>("value");
        // Rewards of the same type and item are summed: 300 and 200 of wood become one
        // "wood,0,500". A reward whose "value" is no record counts as item 0.
        amounts[{reward->integer("type"), item ? item->integer("id") : 0}] += item ? item->integer64("num")
                                                                                   : reward->integer64("value");
    }
    std::vector<std::string> attached;
    for (auto& [thing, amount] : amounts)
        attached.push_back(fmt::format("{},{},{}", RewardController::keyOf(thing.first), thing.second, amount));
    return joined(attached, "|");
}

void mailRewards(PracticeServer& server, const std::string& title, const std::string& contents, const Array& promised) {
    auto *atOnce = Array::create(), *mailed = Array::create();
    for (auto& reward : recordsIn(promised)) (isGivenAtOnce(reward->integer("type")) ? atOnce : mailed)->add(reward);
    grant(server, *atOnce);
    // The notice goes out even when everything was given at once, then without a "rewardId".
    sendMail(server, noticeOf(title, contents, attachmentOf(*mailed)));
}
