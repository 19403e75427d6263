/*
 * Keeps one state dictionary with the parts "players", "kept" and "world", and fills it from the
 * files as players and subjects are first needed. beginnings() reads the players' folders once;
 * complete() lays such a beginning under what is saved and has prices and yields worked out anew.
 * change() makes the completed record the current one, and current() picks a player by itself when
 * nobody has been chosen. restore() swaps the whole state and forgets the current player, so the
 * next access completes him from the new state.
 */
#include "host/server/Players.h"

#include "engine/system/Files.h"
#include "engine/system/Json.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "host/server/Levels.h"
#include "host/server/Records.h"
#include "host/server/ServerTime.h"

#include <filesystem>
#include <optional>

using namespace engine;

namespace {

constexpr std::array parts = {"players", "kept", "world"};

/// The moment that a text such as "now+30m" or "now-2d" means.
std::optional<int64_t> momentOf(std::string_view text) {
    static const std::map<char, int64_t> units = {
        {'s', ServerTime::second}, {'m', ServerTime::minute}, {'h', ServerTime::hour}, {'d', ServerTime::day}};
    // The shortest text that fits has six characters, such as "now+1s". For "now+30m" the number
    // is read from "+30m" and multiplied by the minute.
    if (text.size() < 6 || !text.starts_with("now") || !units.contains(text.back())) return {};
    return ServerTime::now() + integerOf(text.substr(3)) * units.at(text.back());
}

void setMoments(Value* value) {
    if (auto* dictionary = dynamic_cast<Dictionary*>(value)) {
        for (auto& key : dictionary->keys()) {
            if (auto moment = momentOf(dictionary->text(key))) dictionary->set(key, *moment);
            else setMoments(dictionary->as<Value>(key));
        }
    } else if (auto* array = dynamic_cast<Array*>(value)) {
        for (auto& element : *array) setMoments(dynamic_cast<Value*>(element.get()));
    }
}

/// Adds what the files of a folder say of a player.
void addFiles(const std::filesystem::path& folder, Dictionary& player) {
    std::error_code none;
    for (auto& file : std::filesystem::directory_iterator(folder, none)) {
        auto* part = dynamic_cast<Dictionary*>(parseJson(readFile(file.path()).value_or("")));
        if (!expect(part, "what is known of a player is a JSON object: " + file.path().string())) continue;
        // update() replaces whole values, so "kept" is merged by subject and then taken out.
        // Otherwise the "kept" of one file would displace that of the file before.
        update(recordAt(player, "kept"), *part->dictionary("kept"));
        part->remove("kept");
        update(player, *part);
    }
}

void describeEach(Array* entries, void (*describe)(Dictionary&)) {
    for (auto& entry : recordsIn(*entries)) describe(*entry);
}

/// Files name what a player has; prices, strengths and yields go along as the server knows them.
void describe(Dictionary& player) {
    for (auto* list : {"building", "dragonBuilding"}) describeEach(player.array(list), describeBuilding);
    for (auto& queue : recordsIn(*player.array("queue"))) {
        auto* work = queue->as<Dictionary>("itemObj");
        if (work && work->has("pos")) describeBuilding(*work);
        if (work && queue->integer("type") == QueueType::Research) describeResearch(*work);
    }
    // Rows are added before research is described, so that the added ones are described too; the
    // effects come last because they are read from described research.
    addRows(*player.array("army"), "army", "id");
    addRows(*player.array("fort"), "fort", "id");
    addRows(*player.array("science"), "science", "itemId");
    describeEach(player.array("science"), describeResearch);
    player.set("effect", effectsOf(*player.array("science")));
}

/// Gives a record what it has never had of a beginning. What it has lost since stays lost.
void addNew(Dictionary& record, const Dictionary& beginning, Dictionary& everHad) {
    for (auto& [key, value] : beginning) {
        // A key that was there once and is gone now is marked in `everHad`, so it is not given
        // again. Keys that the record already has are marked as well.
        if (!everHad.has(key) && !record.has(key)) record.set(key, value.get());
        everHad.set(key, true);
    }
}

// recordsIn() skips what is not a dictionary, so equal sizes mean that there is nothing else.
bool holdsOnlyRecords(const Dictionary* byKey) { return byKey && recordsIn(*byKey).size() == byKey->size(); }

}  // namespace

Players::Players() {
    for (auto* part : parts) recordAt(*m_state, part);
}

Dictionary& Players::current() {
    if (!m_current) change(std::ranges::min(beginnings().keys()));
    return *m_current;
}

Dictionary& Players::kept(std::string_view subject) {
    // Called for its effect: it sees to it that `m_uid` is set.
    current();
    return keptOf(m_uid, subject);
}

Dictionary& Players::keptOf(std::string_view uid, std::string_view subject) {
    return recordAt(recordAt(recordAt(*m_state, "kept"), uid), subject);
}

Dictionary& Players::world(std::string_view subject) {
    auto& world = recordAt(*m_state, "world");
    if (!world.has(subject)) {
        auto* first = parseJsonDictionary(Files::shared().read(fmt::format("server/world/{}.json", subject)).value_or("{}"));
        // Relative moments count from the first use of the subject. From then on the saved state
        // holds them as numbers, and the file is not read again for it.
        setMoments(first);
        world.set(subject, first);
    }
    return recordAt(world, subject);
}

bool Players::change(std::string_view uid) {
    if (m_current && uid == m_uid) return true;
    if (!m_state->dictionary("players")->has(uid) && !beginnings().has(uid)) return false;
    m_uid = uid;
    m_current = &complete(uid);
    return true;
}

std::string Players::addNewcomer() {
    beginnings();  // tell who the newcomer is
    // The count is part of the saved world, so a restored state goes on counting where it stood.
    // With a newcomer of uid 5000, the first player added gets 5001.
    int64_t number = addTo(world("ids"), "player", 1);
    auto uid = std::to_string(integerOf(m_newcomer) + number);
    auto& player = complete(uid);
    // complete() has copied the newcomer's "user", which still bears his uid. Uid 5001 is named
    // "Lord001".
    update(recordAt(player, "user"), *recordOf({{"uid", uid}, {"name", "Lord" + uid.substr(uid.size() - 3)}}));
    return uid;
}

bool Players::restore(Dictionary& state) {
    // All checks come before the state is taken over, so a refused one leaves the present state as
    // it was.
    for (auto* part : parts)
        if (!holdsOnlyRecords(state.as<Dictionary>(part))) return false;
    for (auto& uid : state.dictionary("players")->keys())
        if (state.dictionary("players")->dictionary(uid)->dictionary("user")->text("uid") != uid) return false;
    m_state = &state;
    // It belongs to the state just replaced.
    m_current = nullptr;
    return true;
}

/// A player with all that the files have for him: a saved one gets today's rules, and what features have been added since.
Dictionary& Players::complete(std::string_view uid) {
    auto& all = beginnings();
    // A copy, because setMoments() writes into it: the beginnings keep their relative texts for
    // the next player who starts from them.
    auto* beginning = copyOf(*all.dictionary(all.has(uid) ? uid : m_newcomer));
    setMoments(beginning);
    auto& kept = recordAt(recordAt(*m_state, "kept"), uid);
    // The empty record stands for no memory: a subject missing from "kept" is filled in again,
    // unlike the player's own keys below.
    addNew(kept, *beginning->dictionary("kept"), *Dictionary::create());
    beginning->remove("kept");

    auto& player = recordAt(recordAt(*m_state, "players"), uid);
    // What he has ever had is noted under "kept", which is saved but not part of the player's own
    // record.
    addNew(player, *beginning, recordAt(kept, "everHad"));
    update(player, *copyOf(*beginning, {"dataConfig", "switches"}));
    describe(player);
    return player;
}

Dictionary& Players::beginnings() {
    if (m_beginnings) return *m_beginnings;
    m_beginnings = Dictionary::create();
    const std::filesystem::path everyone = "everyone";
    for (auto& directory : Files::shared().getSearchPaths()) {
        auto folders = std::filesystem::path(directory) / "server/players";
        std::error_code none;
        for (auto& folder : std::filesystem::directory_iterator(folders, none)) {
            if (folder.path().filename() == everyone) continue;
            auto* player = Dictionary::create();
            // What is for everyone goes first, so that the player's own files override it key by
            // key.
            addFiles(folders / everyone, *player);
            addFiles(folder, *player);
            auto uid = player->dictionary("user")->text("uid");
            m_beginnings->set(uid, player);
            if (folder.path().filename() == "newcomer") m_newcomer = uid;
        }
    }
    // current() takes the smallest key and needs at least one, so an empty record is put in when
    // no folder gave a player.
    if (!expect(!m_beginnings->empty(), "the practice server knows a player")) recordAt(*m_beginnings, "");
    return *m_beginnings;
}
