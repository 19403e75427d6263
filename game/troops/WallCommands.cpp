#include "game/troops/WallCommands.h"

#include "game/base/LocalController.h"
#include "game/texts/army/Soldiers.h"
#include "game/troops/TroopsController.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

static void tellNotSaved() { CCCommonUtils::tellInDialog(textFor(Text::defenceNotSaved)); }

TroopsCommand::TroopsCommand(const std::map<std::string, int>& lineUp, int autoType) : CommandBase("wall.defence") {
    for (auto& [id, count] : lineUp) putParam(id, count);
    if (autoType >= 0) putParam("autoType", autoType);
}

/// Also claims "wall.prepare", which tells nothing new.
bool TroopsCommand::handleRecieve(Dictionary* reply) {
    return reply->text("cmd") == "wall.prepare" || CommandBase::handleRecieve(reply);
}

void TroopsCommand::handleSuccess(Dictionary* params) {
    if (getData()->has("autoType")) troops().m_autoType = getData()->integer("autoType");
    troops().retSaveDefence(params);
}
void TroopsCommand::handleRefusal(Dictionary*) { tellNotSaved(); }

/// Sets what was ordered: fresh data may have told of the time before, while the order waited for a line.
void TroopsAutoCommand::handleSuccess(Dictionary* params) {
    troops().m_autoType = getData()->integer("autoType");
    troops().retSaveAutoDefence(params);
}
void TroopsAutoCommand::handleRefusal(Dictionary*) { tellNotSaved(); }
