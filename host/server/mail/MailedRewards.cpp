#include "host/server/mail/MailedRewards.h"

#include "game/base/text/Joined.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"

using namespace engine;

/// Of these a mail can hold none, and the game learns by pushes.
static bool isGivenAtOnce(int type) { return type == Resource::Experience || type == Resource::Power; }

void mailRewards(PracticeServer& server, const std::string& title, const std::string& contents, const Array& promised) {
    std::map<std::pair<int, int>, int64_t> amounts;  // by type and item
    auto* atOnce = Array::create();
    for (auto& reward : recordsIn(promised)) {
        int type = reward->integer("type");
        auto* item = reward->as<Dictionary>("value");
        if (isGivenAtOnce(type)) atOnce->add(reward);
        else amounts[{type, item ? item->integer("id") : 0}] += item ? item->integer64("num") : reward->integer64("value");
    }
    grant(server, *atOnce);

    std::vector<std::string> attached;
    for (auto& [thing, amount] : amounts)
        attached.push_back(fmt::format("{},{},{}", RewardController::keyOf(thing.first), thing.second, amount));
    sendMail(
        server,
        recordOf(
            {{"type", +MailType::KeyedNotice}, {"title", title}, {"contents", contents}, {"rewardId", joined(attached, "|")}}));
}
