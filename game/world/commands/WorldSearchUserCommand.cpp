/*
 * Searches for players by name and page. If the mail service's flag was set when the command was
 * made, the players found are rewritten under the chat's keys and handed to the chat; otherwise
 * the reply is left alone here.
 */
#include "game/world/commands/WorldSearchUserCommand.h"

#include "game/base/Lists.h"
#include "game/chat/ChatController.h"
#include "game/common/VipUtil.h"
#include "game/mail/MailService.h"

using namespace engine;

namespace {

/// A player as the Java chat knows them.
Dictionary* chatUserOf(const Dictionary* found) {
    auto* user = Dictionary::create();
    // Copies one value under the chat's key. The last argument is the default and also fixes the
    // type that is read: without a "rank", allianceRank becomes -1.
    auto take = [&]<class T>(const char* key, const char* from, T value) {
        found->readIfPresent(from, value);
        user->set(key, value);
    };
    take("uid", "uid", std::string());
    take("allianceId", "allianceId", std::string());
    take("allianceRank", "rank", -1);
    take("userName", "name", std::string());
    take("headPic", "pic", std::string("g004"));
    take("headPicVer", "picVer", 0);
    take("mGmod", "gmFlag", 0);
    take("lastUpdateTime", "lastUpdateTime", 0);
    user->set("vipLevel", found->has("vipLevel") ? VipUtil::getVipLevel(found->integer64("vipLevel")) : 0);
    take("vipEndTime", "vipEndTime", 0);
    take("asn", "abbr", std::string());
    take("serverId", "serverId", -1);
    take("crossFightSrcServerId", "crossFightSrcServerId", -1);
    return user;
}

}  // namespace

WorldSearchUserCommand::WorldSearchUserCommand(const std::string& name, int page)
    : DialogCommand("world.search.user"), m_isForService(mailService().getIsSearchUser()) {
    // The member has already copied the flag. Clearing it here keeps the next search from counting
    // as the chat's.
    mailService().setIsSearchUser(false);
    putParam("name", name);
    putParam("page", page);
}

void WorldSearchUserCommand::handleSuccess(Dictionary* params) {
    if (!m_isForService) return;
    auto* users = Array::create();
    for (auto* found : recordsOf(params->array("list"))) users->add(chatUserOf(found));
    chat().notifySearchedUsers(users);
}
