/*
 * Keeps one table from offices to the uids of their holders and tells the game of each change.
 * Appointing goes through vacate for the office and for the lord's former one, which keeps every
 * lord to a single office. Names come from lordOf, so players and made-up lords are treated alike.
 */
#include "host/server/people/Offices.h"

#include "game/models/world/OfficeInfo.h"
#include "host/server/Characters.h"
#include "host/server/people/Lords.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Wars.h"
#include "host/server/world/Wilds.h"

using namespace engine;

namespace {

/// The uids of the holders by their office.
Dictionary& holders(PracticeServer& server) { return recordAt(server.world("kingdom"), "officers"); }

// Office 0, which officeOf returns for none, has no holder and so ends at the check. The lord is
// fetched before the removal because the message needs his name.
void vacate(PracticeServer& server, int office) {
    auto holder = lordOf(server, holderOf(server, office));
    if (!holder) return;
    holders(server).remove(office);
    server.push("push.kingdom.officer.cls", recordOf({{"o", holder->name}, {"uid", holder->uid}}));
}

}  // namespace

std::string nameOfKingdom(PracticeServer& server, int kingdom) {
    auto& crown = server.world("kingdom");
    if (kingdom == homeKingdom) return crown.text("kingdomName");
    bool hasGivenItsName = std::to_string(kingdom) == crown.text("door");
    if (hasGivenItsName) return crown.dictionary("names")->text(homeKingdom);
    auto* door = doorOf(server, kingdom);
    return door ? door->text("name") : "";
}

std::string holderOf(PracticeServer& server, int office) { return holders(server).text(office); }

int officeOf(PracticeServer& server, const std::string& uid) {
    auto& all = holders(server);
    for (auto& [office, holder] : all)
        if (all.text(office) == uid) return intOf(office);
    return 0;
}

Dictionary* titlesOf(PracticeServer& server, const std::string& uid) {
    // Row 0 stands for no title and becomes an empty text, not "0".
    auto idOf = [](int row) { return row == 0 ? "" : std::to_string(row); };
    int palace = palaceGuardedBy(server, uid);
    return recordOf({{"officer", idOf(officeOf(server, uid))}, {"guardian", idOf(palace == 0 ? 0 : palaceRows + palace)}});
}

void appoint(PracticeServer& server, int office, const std::string& uid) {
    if (office == OfficeInfo::king) server.world("kingdom").remove("reign");
    vacate(server, office);
    auto lord = lordOf(server, uid);
    // An empty or unknown uid ends here, with the office already emptied.
    if (!lord) return;
    // Must come before the new entry is set: afterwards officeOf could find the new office, and
    // this would empty it again.
    vacate(server, officeOf(server, uid));
    holders(server).set(office, uid);
    server.push("push.kingdom.officer.add", recordOf({{"o", lord->name}, {"officer", std::to_string(office)}}));
}
