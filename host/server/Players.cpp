#include "host/server/Players.h"

#include "engine/system/Clock.h"
#include "engine/system/Files.h"
#include "engine/system/Json.h"
#include "host/server/Levels.h"

#include <filesystem>
#include <optional>

using namespace engine;

namespace {

/// The moment that a text such as "now+30m" or "now-2d" means.
std::optional<int64_t> momentOf(std::string_view text) {
    static const std::map<char, int64_t> units = {{'s', 1000}, {'m', 60'000}, {'h', 3'600'000}, {'d', 86'400'000}};
    if (text.size() < 6 || !text.starts_with("now") || !units.contains(text.back())) return {};
    return Clock::shared().wallTime() + integerOf(text.substr(3)) * units.at(text.back());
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
        for (auto& [key, value] : *part) player.set(key, value.get());
    }
}

void describeEach(Array* entries, void (*describe)(Dictionary&)) {
    for (auto& entry : *entries) describe(dynamic_cast<Dictionary&>(*entry));
}

/// Files name what a player has; prices, strengths and yields go along as the server knows them.
void describe(Dictionary& player) {
    describeEach(player.array("building"), describeBuilding);
    for (auto& queue : *player.array("queue")) {
        auto* work = dynamic_cast<Dictionary&>(*queue).as<Dictionary>("itemObj");
        if (work && work->has("pos")) describeBuilding(*work);
    }
    addRows(*player.array("army"), "army", "id");
    addRows(*player.array("fort"), "fort", "id");
    addRows(*player.array("science"), "science", "itemId");
    describeEach(player.array("science"), describeResearch);
}

}  // namespace

Dictionary* Players::current() {
    if (!m_current) read();
    return m_current;
}

bool Players::change(std::string_view uid) {
    current();
    auto found = m_players.find(uid);
    if (found != m_players.end()) m_current = found->second;
    return found != m_players.end();
}

void Players::read() {
    const std::filesystem::path everyone = "everyone";
    for (auto& directory : Files::shared().getSearchPaths()) {
        auto folders = std::filesystem::path(directory) / "server/players";
        std::error_code none;
        for (auto& folder : std::filesystem::directory_iterator(folders, none)) {
            if (folder.path().filename() == everyone) continue;
            Ref<Dictionary> player = Dictionary::create();
            addFiles(folders / everyone, *player);
            addFiles(folder, *player);
            setMoments(player);
            describe(*player);
            m_players[player->dictionary("user")->text("uid")] = player;
        }
    }
    if (!expect(!m_players.empty(), "the practice server knows a player")) m_players[""] = Dictionary::create();
    m_current = m_players.begin()->second;
}
