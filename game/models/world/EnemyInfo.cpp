/*
 * Turns the server's report of an approaching march into an object for display. Every report gives
 * the ids and the arrival time; one with a name also gives the sender, places, troops and boosts.
 * The constructor does all the work in order: raw values first, then the corrections to them, then
 * the texts and lists built from the result.
 */
#include "game/models/world/EnemyInfo.h"

#include "game/base/Lists.h"
#include "game/models/Fields.h"
#include "game/world/TileTexts.h"

using namespace engine;

namespace {

std::string placeOf(int tile) { return " " + placeText(tile); }

/// Reads a list of dictionaries as pairs of what stands under two of their keys.
template <class Key, class T>
void readPairs(const Array* entries, const char* key, const char* value, std::map<Key, T>& pairs) {
    for (auto* entry : recordsOf(entries)) {
        Key name{};
        T number{};
        readAll(entry, {{key, name}, {value, number}});
        // An id that occurs twice keeps the number of its last entry.
        pairs[name] = number;
    }
}

}  // namespace

EnemyInfo::EnemyInfo(Dictionary* data) {
    // The arrival is read twice from one key: once as the server's time and once converted to the
    // game clock.
    readAll(data,
            {{"uuid", uuid}, {"uid", uid}, {"arrivalTime", seconds(arrivalTimeRaw)}, {"arrivalTime", gameClock(arrivalTime)}});
    if (!data->has("name")) return;  // the watchtower can't see any more of the march

    readAll(data, {{"createTime", gameClock(createTime)},
                   {"name", name},
                   {"xy", xy},
                   {"attXy", attXy},
                   {"defXy", defXy},
                   {"defType", defType},
                   {"type", type},
                   {"level", level},
                   {"totalTroops", totalTroops},
                   {"power", power},
                   {"abbr", abbr},
                   {"pic", pic},
                   {"allianceId", allianceId},
                   {"picVer", picVer},
                   {"marchTime", seconds(marchTime)},
                   {"monsterCount", monsterCount},
                   {"monsterArmyInfo", monsterArmyInfo},
                   {"teamId", teamId}});
    // This must follow the read of "level", because both fill the same member and the monster's
    // level has to win.
    readPresent(data, {{"monsterLevel", level}});
    // Monsters show a fixed picture, whatever the report put there.
    if (type == Monster) pic = "tile_pop_icon21";

    // A 0 means that no separate place was given, so the march's own stands in; this has to happen
    // before the texts are made.
    if (attXy == 0) attXy = xy;
    if (defXy == 0) defXy = xy;
    xyText = placeOf(xy);
    attXyText = placeOf(attXy);
    defXyText = placeOf(defXy);

    readPairs(data->array("soldiers"), "armyId", "count", soldiers);
    readPairs(data->array("generals"), "genId", "level", generals);
    readPairs(data->array("science"), "id", "level", science);
    readPairs(data->array("talent"), "id", "level", talent);
    for (auto* entry : recordsOf(data->array("ability"))) ability.push_back(entry->integer("id"));
    params = data;
}
