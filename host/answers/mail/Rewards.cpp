#include "host/server/player/Rewards.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/items/RewardInfo.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

/// Adds what a mail promises. That is never experience or power: the game learns only of what `totalsOf` can tell.
void addPromises(const Dictionary& mail, Array& promised) {
    for (auto& [type, id, count] : rowsIn<std::string, int, int64_t>(mail.text("rewardId"), "|,"))
        promised.add(rewardOf(RewardController::getTypeByName(type), count, id));
}

/// Gives the rewards of mails, which then count as read.
void giveRewards(PracticeServer& server, const std::vector<Mailbox::Mail>& mails, Reply& reply) {
    auto* promised = Array::create();
    for (auto& mail : mails) {
        if (!Mailbox::hasRewardToTake(*mail)) continue;
        mail->set("rewardStatus", 1);
        Mailbox::markRead(*mail);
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

/// Gives the rewards of the selected mails. Those that are named count as read. The mail reader asks for all of one kind: "types"
/// alone is also taken as a mail's type.
void rewardSelected(PracticeServer& server, const Dictionary& request, Reply& reply) {
    Mailbox mailbox(server);
    auto mails = mailbox.selectedBy(request);
    for (auto& mail : mailbox.all())
        if (!request.has("uids") && mail->text("type") == request.text("types")) mails.push_back(mail);
    for (auto& uid : CCCommonUtils::splitString(request.text("uids"), ","))
        if (auto* mail = mailbox.find(uid)) Mailbox::markRead(*mail);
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
