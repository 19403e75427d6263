#include "host/server/people/Lords.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/Players.h"
#include "host/server/PracticeServer.h"

using namespace engine;

// A player's code is the "inviCode" of his "user". Who has begun without one, and a made-up lord, has his uid for it.

namespace {

/// Whoever has a higher castle when he enters a code does not count for his friend. The game warns him.
constexpr int highestCastleOfFriend = 5;

/// The game's own list names the first four of these rewards, and says that the last is the greatest.
const std::map<int, const char*> rewardsByFriends{
    {1, "5,0,100|7,200501,1|7,200204,2|7,200361,1"},   {3, "5,0,200|7,200501,1|7,200001,2|7,200361,2"},
    {5, "5,0,300|7,200501,2|7,200001,2|7,200361,3"},   {10, "5,0,500|7,200501,3|7,200601,2|7,200361,4"},
    {20, "5,0,1000|7,200206,2|0,0,200000|3,0,200000"},
};

void nameInviter(PracticeServer& server, Reply& reply) {
    auto inviter = lordOf(server, server.kept("invitations").text("inviter"));
    if (inviter) update(*reply.params, *recordOf({{"uid", inviter->uid}, {"name", inviter->name}, {"server", homeKingdom}}));
}

void tell(PracticeServer& server, const Dictionary&, Reply& reply) {
    for (auto* count : {"inviteCount", "receiveCount"}) reply.set(count, server.kept("invitations").integer(count));
    for (auto [friends, rewards] : rewardsByFriends)
        listAt(*reply.params, "reward").add(recordOf({{"count", friends}, {"reward", rewardsOf(rewards)}}));
    nameInviter(server, reply);
}

void reward(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& invitations = server.kept("invitations");
    auto next = rewardsByFriends.upper_bound(invitations.integer("receiveCount"));
    if (next == rewardsByFriends.end() || next->first != request.integer("count")) return reply.refuse(Refusal::AlreadyDone);
    if (invitations.integer("inviteCount") < next->first) return reply.refuse(Refusal::NotYet);
    invitations.set("receiveCount", next->first);
    reply.set("reward", grant(server, *rewardsOf(next->second)));
}

/// The uid of the lord whose code this is; the code itself for one that is no player's.
std::string ownerOf(PracticeServer& server, const std::string& code) {
    for (auto& player : playerRecords(server))
        if (auto* user = player->dictionary("user"); !code.empty() && user->text("inviCode") == code) return user->text("uid");
    return code;
}

void giveCode(PracticeServer& server) {
    if (auto& user = userOf(server); user.text("inviCode").empty()) user.set("inviCode", server.uid());
}

void follow(PracticeServer& server, const std::string& uid, Reply& reply) {
    auto& invitations = server.kept("invitations");
    if (invitations.has("inviter")) return reply.refuse(Refusal::AlreadyDone);
    if (uid == server.uid() || !lordOf(server, uid)) return reply.refuse(Refusal::NotFound);
    invitations.set("inviter", uid);
    bool isCounted = ownLord(server).castleLevel <= highestCastleOfFriend;
    if (isCounted && playerRecordOf(server, uid)) addTo(server.players().keptOf(uid, "invitations"), "inviteCount", 1);
    nameInviter(server, reply);
}

const Answers answers([](PracticeServer& server) {
    server.on("invite.info", tell);
    server.on("invite.reward", reward);
    server.on("invite.accept", [&server](const Dictionary& request, Reply& reply) {
        follow(server, ownerOf(server, request.text("code")), reply);
    });
    server.on("invite.fbId.accept", [&server](const Dictionary& request, Reply& reply) {
        follow(server, server.world("bindings").text("facebook:" + request.text("fbId")), reply);
    });
    server.onNewDay(giveCode);
});

}  // namespace
