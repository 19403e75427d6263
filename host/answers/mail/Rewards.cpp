#include "host/server/player/Rewards.h"

#include "game/base/Strings.h"
#include "game/models/ResourceInfo.h"
#include "game/models/RewardInfo.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

/// What a "rewardId" may promise: all of which the reply can tell the new total.
const std::map<std::string_view, int> rewardTypes = {
    {"wood", Resource::Wood},
    {"stone", Resource::Stone},
    {"iron", Resource::Iron},
    {"food", Resource::Food},
    {"silver", Resource::Silver},
    {"gold", Resource::Gold},
    {"goods", Resource::Item},
    {"general", RewardType::General},
    {"honor", RewardType::Honour},
    {"alliance_point", RewardType::AlliancePoints},
    {"chip", RewardType::Chip},
    {"diamond", RewardType::Diamond},
    {"equip", RewardType::Equipment},
    {"dragonFood", RewardType::DragonFood},
    {"dragonGold", RewardType::DragonGold},
    {"crystal", RewardType::Crystal},
};

void addPromises(const Dictionary& mail, Array& promised) {
    for (auto& entry : CCCommonUtils::splitString(mail.text("rewardId"), "|")) {
        auto parts = CCCommonUtils::splitString(entry, ",");
        auto type = parts.size() == 3 ? rewardTypes.find(parts[0]) : rewardTypes.end();
        if (expect(type != rewardTypes.end(), "a mail can bring " + entry))
            promised.add(rewardOf(type->second, integerOf(parts[2]), int(integerOf(parts[1]))));
    }
}

void giveRewards(PracticeServer& server, const std::vector<Mailbox::Mail>& mails, Reply& reply) {
    auto* promised = Array::create();
    for (auto& mail : mails) {
        if (!Mailbox::hasRewardToTake(*mail)) continue;
        mail->set("rewardStatus", 1);
        addPromises(*mail, *promised);
    }
    auto* granted = grant(server, *promised);
    update(*reply.params, *totalsOf(*granted));
    for (auto& entry : recordsIn(*granted))
        if (entry->integer("type") == RewardType::AlliancePoints) reply.set("alliancepoint", entry->integer64("total"));
}

void rewardOne(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* mail = Mailbox(server).find(request.text("uid"));
    if (!mail) return reply.refuse(Refusal::NotFound);
    if (!Mailbox::hasRewardToTake(*mail)) return reply.refuse(Refusal::AlreadyDone);
    giveRewards(server, {mail}, reply);
}

/// The mail reader asks for all of one kind: "types" alone is also taken as a mail's type.
void rewardSelected(PracticeServer& server, const Dictionary& request, Reply& reply) {
    Mailbox mailbox(server);
    auto mails = mailbox.selectedBy(request);
    for (auto& mail : mailbox.all())
        if (!request.has("uids") && mail->text("type") == request.text("types")) mails.push_back(mail);
    giveRewards(server, mails, reply);
    reply.set("mailObj", mailbox.overview());
}

void readAll(PracticeServer& server, const Dictionary& request, Reply& reply) {
    Mailbox mailbox(server);
    auto mails = request.has("uids") || request.has("types") ? mailbox.selectedBy(request) : mailbox.all();
    for (auto& mail : mails) Mailbox::markRead(*mail);
    giveRewards(server, mails, reply);
    reply.set("mailObj", mailbox.overview());
}

const Answers answers([](PracticeServer& server) {
    server.on("mail.reward", rewardOne);
    server.on("mail.reward.batch", rewardSelected);
    server.on("mail.read.all", readAll);
});

}  // namespace
