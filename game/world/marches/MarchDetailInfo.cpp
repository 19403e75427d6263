/*
 * Fills a march's detail from the server's record. Plain fields are read first, then the soldiers
 * are rebuilt by group. If the members include neither the owner nor a monster, the soldiers named
 * in the record itself are added as one more group. Generals come last.
 */
#include "game/world/marches/MarchDetailInfo.h"

#include "game/base/Lists.h"
#include "game/models/Fields.h"

using namespace engine;

namespace {

// Keys of `soldierGroups`, whose map keeps them in order: the leader gets 1, member 0 gets 2,
// member 1 gets 3.
constexpr int leadersGroup = 1, firstMembersGroup = 2;

std::vector<MarchSoldierDetail> soldiersOf(const Dictionary* owner, const std::string& name) {
    std::vector<MarchSoldierDetail> soldiers;
    for (auto* entry : recordsOf(owner->array("soldiers"))) {
        auto& detail = soldiers.emplace_back(MarchSoldierDetail{.name = name});
        readAll(entry, {{"armyId", detail.armyId}, {"count", detail.count}, {"leader", detail.leader}});
    }
    return soldiers;
}

/// Says whether the members stand for the whole march: its owner is among them, or a monster.
bool readMembers(MarchDetailInfo& march, const Array* members) {
    bool isWhole = false;
    int64_t total = 0;
    for (size_t i = 0; i < members->size(); ++i) {
        auto* member = members->dictionary(i);
        // Relies on `uid`, so `setInfo` has to read the plain fields before the members.
        isWhole = isWhole || member->text("uid") == march.uid || member->has("monsterId");
        for (auto& soldiers : soldiersOf(member, member->text("name"))) {
            soldiers.monsterId = member->text("monsterId");
            // The flag on the soldiers picks the group, so the number of a leading member may stay
            // unused.
            march.soldierGroups[soldiers.leader ? leadersGroup : firstMembersGroup + int(i)].push_back(soldiers);
            total += soldiers.count;
        }
    }
    march.totalTroops = int(total);
    return isWhole;
}

}  // namespace

void MarchDetailInfo::setInfo(const Dictionary* data) {
    if (!data) return;
    readPresent(data, {{"uid", uid},
                       {"uuid", uuid},
                       {"name", name},
                       {"targetPointIndex", targetPointIndex},
                       {"marchState", marchState},
                       {"targetType", targetType},
                       {"marchType", marchType},
                       {"startStamp", startStamp},
                       {"endStamp", endStamp},
                       {"actionMax", actionMax}});

    soldierGroups.clear();
    auto* members = data->array("members");
    if (!data->has("members") || !readMembers(*this, members)) {
        // The sum over the members lacks the owner here, so the record's own total replaces it
        // when present.
        data->readIfPresent("totalTroops", totalTroops);
        for (auto& soldiers : soldiersOf(data, name)) {
            soldiers.leader = false;
            // With three members in groups 2 to 4, the owner's soldiers go into group 5.
            soldierGroups[firstMembersGroup + int(members->size())].push_back(soldiers);
        }
    }

    // A record that doesn't name generals keeps the earlier ones; an empty list removes them.
    if (data->has("generals")) generals.clear();
    for (auto* general : recordsOf(data->array("generals")))
        generals.push_back({general->text("genId"), general->integer("level")});
}
