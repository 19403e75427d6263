#include "game/alliance/commands/SearchCommands.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/common/texts/Languages.h"
#include "game/models/alliance/AllianceInfo.h"

GetAllianceListCommand::GetAllianceListCommand(const std::string& key, int page, Kind kind) : CommandBase("al.search") {
    putParam("key", key);
    putParam("page", page);
    putParam("type", int(kind));
    if (kind != Recommended) setRefusalNotice(RefusalNotice::Banner);  // the player waits for a list
    if (kind == InOwnLanguage) putParam("language", CCCommonUtils::getLanguageKey(localization().getLanguageFileName()));
}

void GetAllianceListCommand::handleSuccess(engine::Dictionary*) {
    if (!getData()->text("key").empty()) alliances().allianceList.clear();
}
