/*
 * Builds the search for alliances to join and helps callers walk through its pages. A caller looks
 * for an id on one page and, if it is missing, asks whether another page is worth requesting.
 */
#include "game/alliance/commands/SearchCommands.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/common/texts/Languages.h"
#include "game/models/alliance/AllianceInfo.h"

using namespace engine;

const Dictionary* allianceOnPage(const Array* list, const std::string& uid) {
    for (auto* entry : recordsOf(list))
        if (entry->text("uid") == uid) return entry;
    return nullptr;
}

bool hasNextPage(const Array* list, int page) {
    constexpr int mostPages = 10;
    // An empty page ends the search, and so does the tenth: page 9 still gives true, page 10
    // false.
    return !list->empty() && page < mostPages;
}

GetAllianceListCommand::GetAllianceListCommand(const std::string& key, int page, Kind kind) : CommandBase("al.search") {
    putParam("key", key);
    putParam("page", page);
    putParam("type", int(kind));
    if (kind != Recommended) setRefusalNotice(RefusalNotice::Banner);  // the player waits for a list
    if (kind == InOwnLanguage) putParam("language", CCCommonUtils::getLanguageKey(localization().getLanguageFileName()));
}

void GetAllianceListCommand::handleSuccess(Dictionary*) {
    // Only a search with a key empties the shared allianceList; without one the list stays.
    if (!getData()->text("key").empty()) alliances().allianceList.clear();
}
