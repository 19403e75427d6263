/*
 * Turns a server record about a building on alliance ground into display data. parseInfo copies
 * the plain fields first, because the steps after it work on the type, resource and count just
 * read. From these it derives the banner's yield flag, the ownership flag and the weight of the
 * stored resources. Last comes a standard name, for a record that brings none.
 */
#include "game/models/alliance/AllianceTerritoryInfo.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/common/Resources.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/Fields.h"
#include "game/texts/alliance/Alliance.h"

using namespace engine;

namespace {

// Any resource other than these four gives an empty string, not null, so the result can always go
// on to textFor.
const char* nameOfMine(int resource) {
    switch (resource) {
        case Resource::Wood: return Text::allianceSawmill;
        case Resource::Stone: return Text::allianceQuarry;
        case Resource::Iron: return Text::allianceIronMine;
        case Resource::Food: return Text::allianceFarm;
        default: return "";
    }
}

/// How much of a troop's load the stored resources would take.
int64_t loadOf(const Array* stores) {
    constexpr std::pair<const char*, int> resources[] = {
        {"wood", Resource::Wood}, {"food", Resource::Food}, {"stone", Resource::Stone}, {"iron", Resource::Iron}};
    int64_t load = 0;
    for (auto* store : recordsOf(stores)) {
        // An entry without a "uid" adds nothing to the total.
        if (!store->has("uid")) continue;
        for (auto& [name, resource] : resources)
            load += int64_t(store->number(name) * CCCommonUtils::getResourceLoadByType(resource));
    }
    // Each product was cut to a whole number before it was added: two products of 1.5 make 2, not
    // 3.
    return load;
}

}  // namespace

// `detail` plays no part for a warehouse or a banner. An unknown type gives an empty string, which
// parseInfo takes as a sign to leave the name alone.
std::string AllianceTerritoryInfo::standardName(int type, int detail) {
    switch (type) {
        case TerritoryType::Fortress: return textFor(Text::numberedFortress, std::to_string(detail));
        case TerritoryType::SuperMine: return textFor(nameOfMine(detail));
        case TerritoryType::Tower: return textFor(Text::numberedTower, std::to_string(detail));
        case TerritoryType::Warehouse: return textFor(Text::allianceWarehouse);
        case TerritoryType::Banner: return textFor(Text::allianceBanner);
        default: return {};
    }
}

void AllianceTerritoryInfo::parseInfo(const Dictionary* data) {
    readPresent(data, {{"uid", uid},
                       {"allianceAbbr", allianceAbbr},
                       {"allianceName", allianceName},
                       {"pic", pic},
                       {"stat", stat},
                       {"power", power},
                       {"troopNum", troopNum},
                       {"type", type},
                       {"resType", resType},
                       {"count", count},
                       {"name", name},
                       {"level", level},
                       {"curDef", curDef},
                       {"tq", tq}});
    readAll(data, {{"pointId", pointId}, {"banner", banner}});
    resFlag = type == TerritoryType::Banner && resType > 0;
    // The key's presence decides, whatever its value.
    owner = data && data->has("owner");
    // Each parse opens the building again, so a lock has to be set after this call.
    openFlag = 1;
    resourceTotal = data ? loadOf(data->array("resourceList")) : 0;

    if (data && !data->has("name") && type != TerritoryType::Banner) {
        // `count` starts at 0, so a fortress whose record has no "count" is called number 1
        // instead of 0.
        int number = data->has("count") ? count : 1;
        auto standard = standardName(type, type == TerritoryType::SuperMine ? resType : number);
        if (!standard.empty()) name = standard;
    }
}
