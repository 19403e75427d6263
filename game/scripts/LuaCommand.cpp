/*
 * Sends a script's notes as the parameters of a command and passes the answer, with those notes
 * and the time added, to `LuaController::backCMD`.
 */
#include "game/scripts/LuaCommand.h"

#include "game/models/State.h"
#include "game/scripts/LuaController.h"

using namespace engine;

LuaCommand::LuaCommand(std::string_view name, Dictionary* notes)
    : CommandBase(name), m_notes(notes ? notes : Dictionary::create()) {
    // Entries without a key are not sent, but stay in the notes that come back as "infoDic".
    for (auto& [key, value] : *m_notes)
        if (!key.empty()) putParam(key, value.get());
}

bool LuaCommand::handleRecieve(Dictionary* reply) { return reply->has("params") && CommandBase::handleRecieve(reply); }

void LuaCommand::handOver(Dictionary* params) {
    params->set("infoDic", m_notes.get());
    params->set("addingTime", std::to_string(unixTime()));
    scripts().backCMD(getCommand(), params);
}
