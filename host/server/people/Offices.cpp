#include "host/server/people/Offices.h"

#include "game/models/world/OfficeInfo.h"
#include "host/server/Characters.h"
#include "host/server/people/Lords.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

/// The holders by their office. What the player's own record says holds over it.
Dictionary& holders(PracticeServer& server) { return recordAt(server.world("kingdom"), "officers"); }
int ownOffice(PracticeServer& server) { return userOf(server).integer("officer"); }

void noteInRecord(PracticeServer& server, const std::string& uid, const std::string& office) {
    if (auto* player = playerRecordOf(server, uid)) recordAt(*player, "user").set("officer", office);
}

void vacate(PracticeServer& server, int office) {
    auto holder = lordOf(server, holderOf(server, office));
    if (!holder) return;
    holders(server).remove(office);
    noteInRecord(server, holder->uid, "");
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

std::string holderOf(PracticeServer& server, int office) {
    if (office != 0 && ownOffice(server) == office) return server.uid();
    auto uid = holders(server).text(office);
    return uid == server.uid() ? "" : uid;
}

int officeOf(PracticeServer& server, const std::string& uid) {
    if (uid == server.uid()) return ownOffice(server);
    for (auto& [key, holder] : holders(server)) {
        int office = intOf(key);
        if (holders(server).text(key) == uid && office != ownOffice(server)) return office;
    }
    return 0;
}

void appoint(PracticeServer& server, int office, const std::string& uid) {
    if (office == OfficeInfo::king) server.world("kingdom").remove("reign");
    vacate(server, office);
    auto lord = lordOf(server, uid);
    if (!lord) return;
    vacate(server, officeOf(server, uid));
    holders(server).set(office, uid);
    noteInRecord(server, uid, std::to_string(office));
    server.push("push.kingdom.officer.add", recordOf({{"o", lord->name}, {"officer", std::to_string(office)}}));
}
