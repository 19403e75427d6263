#include "host/server/mail/MailedRewards.h"

#include "game/base/text/Joined.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

const std::map<int, const char*> names = {
    {Resource::Wood, "wood"},     {Resource::Stone, "stone"}, {Resource::Iron, "iron"},  {Resource::Food, "food"},
    {Resource::Silver, "silver"}, {Resource::Gold, "gold"},   {Resource::Item, "goods"}, {RewardType::Crystal, "crystal"},
};

}  // namespace

void mailRewards(PracticeServer& server, const std::string& title, const std::string& contents, const Array& promised) {
    std::map<std::pair<int, int>, int64_t> amounts;  // by type and item
    auto* atOnce = Array::create();
    for (auto& reward : recordsIn(promised)) {
        int type = reward->integer("type");
        auto* item = reward->as<Dictionary>("value");
        if (type == Resource::Experience) atOnce->add(reward);
        else if (expect(names.contains(type), "a mail can hold what is promised"))
            amounts[{type, item ? item->integer("id") : 0}] += item ? item->integer64("num") : reward->integer64("value");
    }
    grant(server, *atOnce);

    std::vector<std::string> attached;
    for (auto& [thing, amount] : amounts)
        attached.push_back(fmt::format("{},{},{}", names.at(thing.first), thing.second, amount));
    sendMail(
        server,
        recordOf(
            {{"type", +MailType::KeyedNotice}, {"title", title}, {"contents", contents}, {"rewardId", joined(attached, "|")}}));
}
