#include "host/server/EarlierSaves.h"

#include "game/base/text/NumberLists.h"
#include "game/buildings/KeptBuildings.h"
#include "game/models/city/BuildingInfo.h"
#include "game/world/model/MarchInfo.h"
#include "host/server/FolderLock.h"
#include "host/server/Records.h"
#include "host/server/world/Wars.h"

using namespace engine;

namespace {

// From form 1 to 2. Some saves of form 1 have one or the other of these changes already, and keep it.

/// What stands in place of a camp: its heir, or if the castle has that, another building that it lacks and the room may hold.
int heirOfCamp(const Array& buildings, const Dictionary& camp) {
    static const std::map<int, int> heirs = {{BuildingType::InfantryCamp, BuildingType::MaterialWorkshop},
                                             {BuildingType::CavalryCamp, BuildingType::Forts},
                                             {BuildingType::ArcheryCamp, BuildingType::Stone}};
    int type = camp.integer("itemId");
    std::vector<int> candidates;
    if (heirs.contains(type)) candidates.push_back(heirs.at(type));
    std::ranges::copy(numbersIn<int>(KeptBuildings::ofCity().typesAt(camp.integer("pos")), ";"), std::back_inserter(candidates));
    auto heir = std::ranges::find_if(candidates, [&](int candidate) { return !findRecord(buildings, "itemId", candidate); });
    return heir == candidates.end() ? type : *heir;
}

/// Replaces a castle's camps: they stood in rooms that now belong to others, and each building of the castle needs one.
void replaceCamps(const Dictionary& player) {
    auto& buildings = *player.array("building");
    std::map<int, int> replaced;  // by room
    for (auto& building : recordsIn(buildings)) {
        if (!BuildingType::isCamp(building->integer("itemId"))) continue;
        int heir = replaced[building->integer("pos")] = heirOfCamp(buildings, *building);
        building->set("itemId", heir);
    }
    for (auto& queue : recordsIn(*player.array("queue"))) {
        auto* work = queue->as<Dictionary>("itemObj");
        if (work && BuildingType::isCamp(work->integer("itemId")) && replaced.contains(work->integer("pos")))
            work->set("itemId", replaced.at(work->integer("pos")));
    }
}

/// Notes for the lord which wars were settled: only the world had noted that, and so they were over for every lord.
void noteWarsForLord(Dictionary& kept, const Dictionary& wars) {
    if (wars.flag("isNotedByLord")) return;
    auto& settled = recordAt(kept, "wars");
    for (auto& war : allWars())
        if (!settled.has(war.settled)) settled.set(war.settled, wars.integer64(war.settled));
}

/// Notes to which place a lord had brought his goods, as nobody had. They count as being at home.
void notePlaceOfStores(const Dictionary& kept, const Dictionary& player) {
    auto* stored = kept.dictionary("warehouse");
    if (!stored->empty() && !stored->has("point")) stored->set("point", player.dictionary("world")->integer("point"));
}

/// Names rallies by their leaders' uuids. One had a name of its own, by which its marches were known.
void nameRalliesAfterLeaders(Dictionary& kept, Dictionary& player) {
    auto marches = recordsIn(*player.dictionary("world")->array("m"));
    std::ranges::copy(recordsIn(*kept.dictionary("marches")->array("m")), std::back_inserter(marches));
    std::map<std::string, std::string> leaders;  // by the rally's name
    for (auto& march : marches)
        if (march->integer("mType") == MethodRallyStart && march->has("team") && !march->has("follows"))
            leaders[march->text("team")] = march->text("uuid");
    for (auto& march : marches)
        if (auto leader = leaders.find(march->text("team")); leader != leaders.end()) march->set("team", leader->second);
}

/// Gives a lord's siege to his alliance, and him his part in it. Each lord had one of his own.
void giveSiegeToAlliance(Dictionary& kept, const Dictionary& player, const std::string& uid, const Dictionary& alliances) {
    auto* part = kept.as<Dictionary>("siege");
    if (!part || !part->has("event")) return;
    auto* alliance = alliances.as<Dictionary>(player.dictionary("user")->text("allianceId"));
    if (alliance && alliance->dictionary("siege")->integer64("siegeST") < part->integer64("siegeST")) {
        auto* siege = copyOf(*part, {"event", "siegeST", "siegeET", "rewardTime", "lair"});
        siege->set("caller", part->flag("isOwnCall") ? uid : "");
        alliance->set("siege", siege);
    }
    for (auto* key : {"event", "lair", "isOwnCall"}) part->remove(key);
}

void bringToForm2(Dictionary& state) {
    auto* wars = state.dictionary("world")->dictionary("wars");
    auto* players = state.dictionary("players");
    for (auto& uid : players->keys()) {
        auto& player = *players->dictionary(uid);
        auto& kept = recordAt(recordAt(state, "kept"), uid);
        replaceCamps(player);
        noteWarsForLord(kept, *wars);
        notePlaceOfStores(kept, player);
        nameRalliesAfterLeaders(kept, player);
        giveSiegeToAlliance(kept, player, uid, *state.dictionary("world")->dictionary("alliances"));
    }
    wars->remove("isNotedByLord");
}

constexpr std::array steps = {bringToForm2};  // the first begins with form 1
static_assert(steps.size() + 1 == EarlierSaves::presentForm);

}  // namespace

void EarlierSaves::bringUpToDate(Dictionary& state, int form) {
    for (; form < presentForm; ++form) steps.at(size_t(form) - 1)(state);
}

std::string EarlierSaves::folderInUse(const std::filesystem::path& folder) {
    auto formerFolder = folder.parent_path() / "castle";
    std::error_code error;
    auto isStillInFormer = [&] {
        return std::filesystem::is_empty(folder, error) && std::filesystem::exists(formerFolder / "server.json", error);
    };
    if (!isStillInFormer()) return folder;
    if (FolderLock lock(formerFolder); !lock.isHeldByOther()) std::filesystem::rename(formerFolder, folder, error);
    return isStillInFormer() ? formerFolder : folder;  // another start may have moved it
}
