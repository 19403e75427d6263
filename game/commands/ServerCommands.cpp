/*
 * Turns server answers into calls on the controllers concerned: the server list, a change of
 * server, resource packs, scripted commands and the search for monsters. Each constructor fills in
 * the parameters, and the answer's handler passes the data on. The change of server goes furthest,
 * as it ends the connection and logs in anew.
 */
#include "game/commands/ServerCommands.h"

#include "engine/system/KeyValueStore.h"
#include "game/base/CCDevice.h"
#include "game/base/News.h"
#include "game/login/DynamicResourceController.h"
#include "game/login/LoginCommand.h"
#include "game/login/ServerAccount.h"
#include "game/models/GlobalData.h"
#include "game/net/NetController.h"
#include "game/scripts/LuaController.h"
#include "game/world/ShakeController.h"
#include "game/world/WorldController.h"

using namespace engine;

void GetAllServerListCommand::handleSuccess(Dictionary* params) {
    WorldController::getInstance()->parseServerList(params);
    post("serverListBack", params);
}

GetServerListCommand::GetServerListCommand() : CommandBase("user.getserverlist") { putParam("uuid", CCDevice::getDeviceUid()); }

void GetServerListCommand::handleSuccess(Dictionary* params) {
    auto* server = params->dictionary("serverList");
    // The address comes from the nested server entry, but both ids come from the answer itself.
    ServerAccount account{.ip = server->text("ip"),
                          .zone = server->text("zone"),
                          .port = server->integer("port"),
                          .uuid = params->text("uuid"),
                          .gameUid = params->text("gameUid")};
    GlobalData::shared()->serverListNotice = server->text("repairMessage");
    account.store();
    // The account is in use before the old connection ends and the login goes out, so the login
    // finds the new server.
    account.use();
    auto* transport = NetController::shared();
    // Marked as a log-out before disconnecting, so the transport already knows this when the
    // connection ends.
    transport->setIsLogout(true);
    transport->disconnect();
    auto* login = new LoginCommand;
    login->setDefaultUserName();
    login->sendAndRelease();
}

DRConfigCommand::DRConfigCommand() : CommandBase("drconfig.get") { putParam("version", CCDevice::getVersionName()); }

void DRConfigCommand::handleSuccess(Dictionary* params) {
    // An answer without a `drconfig` dictionary changes nothing.
    if (auto* packs = params->as<Dictionary>("drconfig")) DynamicResourceController::getInstance()->initCommonInfo(packs);
}

// Missing notes become an empty dictionary, so `m_notes` is never null here. Entries with an empty
// key are not sent but stay in the notes.
LuaCommand::LuaCommand(std::string_view name, Dictionary* notes) : CommandBase(name), m_notes(notes ? notes : Dictionary::create()) {
    for (auto& [key, value] : *m_notes)
        if (!key.empty()) putParam(key, value.get());
}

// A reply without `params` is turned down here, before the base class sees it.
bool LuaCommand::handleRecieve(Dictionary* reply) { return reply->has("params") && CommandBase::handleRecieve(reply); }

void LuaCommand::handleReply(Dictionary* params) {
    // The script gets its own notes back with the answer and can tell which request it belongs to.
    params->set("infoDic", m_notes.get());
    params->set("addingTime", std::to_string(GlobalData::shared()->getTimeStamp()));
    LuaController::getInstance()->backCMD(getCommand(), params);
}

QoShakeCmd::QoShakeCmd() : CommandBase("monster.find") {
    putParam("round", KeyValueStore::shared().integer("round"));
    setRefusalNotice(RefusalNotice::Banner);
}

void QoShakeCmd::handleSuccess(Dictionary* params) { ShakeController::getInstance()->resetShakeMonsterData(params); }
