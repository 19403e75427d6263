/*
 * Ties outside accounts to players, unties them, and keeps a few wishes and facts about a player's
 * device. The world's "bindings" lead from an account to the uid of its owner, while the player's
 * "user" holds his own record of them, so unbinding has to change both. A request to bind either
 * makes a new tie or is told which lord the account leads to. The handlers after that store values
 * from the request as they come.
 */
#include "game/settings/accounts/PlatformAccount.h"
#include "host/server/Characters.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Bindings.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

// Searches by owner although the keys are accounts, so it compares the values one after another
// until one fits.
bool isAnythingBoundTo(PracticeServer& server, const std::string& uid) {
    auto& bindings = server.world("bindings");
    return std::ranges::any_of(bindings.keys(), [&](auto& account) { return bindings.text(account) == uid; });
}

// The caller must have removed the account from "bindings" before this, since "bindFlag" is worked
// out from what is left there.
void forgetBinding(PracticeServer& server, const std::string& network) {
    auto& user = userOf(server);
    auto& others = listAt(user, "bindInfo");
    if (auto* other = findRecord(others, "bindPf", network)) others.remove(other);
    user.remove(network);
    if (network == "facebook") user.remove("facebookAccountName");
    if (network == "googlePlay") user.remove("googleAccountName");
    // Whoever cancels one of two accounts keeps the flag; it falls with the last.
    user.set("bindFlag", isAnythingBoundTo(server, server.uid()));
}

/// Binds an account to the player, or tells which lord it leads to already.
void bind(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto account = accountIn(request);
    if (account.empty()) return reply.refuse(Refusal::BadRequest);
    auto& bindings = server.world("bindings");
    auto owner = bindings.text(account);
    auto* character = Characters(server).find("gameUid", owner);
    auto lord = lordOf(server, owner);
    bool isBinding = request.integer("optType") == int(BindAction::Bind);

    // Another player's account is answered with its lord whatever was asked, and one's own only
    // when the request does not bind. A player who binds his own account again goes on to the
    // branch below.
    if (character && lord && (owner != server.uid() || !isBinding)) {
        // This replaces the whole parameters, so it has to come before the lines that add to them.
        if (auto* door = doorOf(server, character->text("server"))) reply.params = copyOf(*door, {"ip", "zone", "port"});
        update(*reply.params, *copyOf(*character, {"gameUid", "uuid"}));
        reply.set("gameUserName", lord->name);
        reply.set("gameUserLevel", lord->level);
    } else if (isBinding) {
        bindAccount(server, request);
    }
}

void unbind(PracticeServer& server, const Dictionary& request, Reply& reply) {
    const std::map<BindType, std::string> networks{{BindType::Facebook, "facebook"},
                                                   {BindType::GooglePlay, "googlePlay"},
                                                   {BindType::GooglePlayToo, "googlePlay"},
                                                   {BindType::Weibo, "weibo"},
                                                   {BindType::VK, "vk"}};
    // A type that is not in the map finds nothing; the loop then skips each entry and the request
    // ends as NotFound.
    auto network = networks.find(BindType(request.integer("type")));
    auto& bindings = server.world("bindings");
    for (auto& [account, owner] : bindings) {
        // The test for the end stands first because the next one reads through the iterator.
        if (network == networks.end() || !account.starts_with(network->second + ":") || bindings.text(account) != server.uid())
            continue;
        // The removal changes the dictionary that is being walked, so the key is copied first and
        // the loop is left by the return below. One request therefore removes one account at most.
        bindings.remove(std::string(account));
        forgetBinding(server, network->second);
        return Characters(server).publish();
    }
    reply.refuse(Refusal::NotFound);
}

/// Keeps which notices a player wants. He has no record of a kind before he first chooses about it.
void chooseNotices(PracticeServer& server, const Dictionary& request, Reply&) {
    // A request for a kind outside this list, such as 4, changes nothing and is not refused.
    constexpr int allTypes[] = {1, 2, 3, 5, 6, 7, 8, 9};
    auto& settings = listAt(*server.player(), "pushSetting");
    for (int type : allTypes) {
        if (!request.flag("all") && type != request.integer("type")) continue;
        if (!findRecord(settings, "type", type)) settings.add(recordOf({{"type", type}}));
        update(*findRecord(settings, "type", type), *copyOf(request, {"status", "audio"}));
    }
}

void noteDevice(PracticeServer& server, const Dictionary& request, Reply&) {
    userOf(server).set("phoneDevice", request.text("phoneDevice"));
}

void noteAdvertisingId(PracticeServer& server, const Dictionary& request, Reply&) {
    server.player()->set("gaid", request.text("gaid"));
}

const Answers answers([](PracticeServer& server) {
    server.on("user.bind", bind);
    server.on("bind.cancel", unbind);
    server.on("parse.push.set", chooseNotices);
    server.on("save.phone.device", noteDevice);
    server.on("bind.gaid", noteAdvertisingId);
});

}  // namespace
