/*
 * Collects what features register about game and server, and compares the two sides on demand.
 * Agreement and Whim objects add their functions to lists that are function-local statics, so they
 * can be built at file scope in any order of initialization.
 */
#include "tests/game/storm/Agreement.h"

#include "host/server/ServerTime.h"
#include "tests/game/storm/Manners.h"

using namespace engine;

namespace {

auto& agreements() {
    static std::vector<void (*)(PracticeServer&, Ledger&, Ledger&)> all;
    return all;
}

auto& whims() {
    static std::map<std::string, void (*)(Dice&)> all;
    return all;
}

}  // namespace

Agreement::Agreement(void (*note)(PracticeServer&, Ledger&, Ledger&)) { agreements().push_back(note); }

std::vector<std::string> Agreement::differences(PracticeServer& server) {
    Ledger inGame, onServer;
    for (auto* note : agreements()) note(server, inGame, onServer);
    // Gives the game an empty entry for what only the server noted, so that one loop finds
    // differences in both directions.
    for (auto& [what, value] : onServer.entries) inGame.entries.try_emplace(what);

    std::vector<std::string> lines;
    for (auto& [what, value] : inGame.entries) {
        // Things under this id are made up by Manners on the way to the game, so the server has no
        // counterpart.
        if (what.find(Manners::unknownId) != what.npos) continue;
        auto& truth = onServer.entries[what];
        if (value != truth) lines.push_back(fmt::format("{}: '{}' in the game, '{}' on the server", what, value, truth));
    }
    return lines;
}

void noteBoth(Ledger& inGame, Ledger& onServer, std::string_view subject, const Dictionary* record,
              std::initializer_list<std::pair<const char*, int64_t>> numbers) {
    for (auto [key, number] : numbers) {
        inGame.note(subject, key, number);
        onServer.note(subject, key, record->integer64(key));
    }
}

// An end equal to the current second already counts as over.
int64_t endAhead(int64_t end) { return end > ServerTime::now() / ServerTime::second ? end : 0; }

std::vector<Dictionary*> entriesOf(const Array* list) {
    std::vector<Dictionary*> entries;
    for (size_t i = 0; i < list->size(); ++i) entries.push_back(list->dictionary(i));
    return entries;
}

// A second whim of the same name would replace the first.
Whim::Whim(const char* name, void (*follow)(Dice&)) { whims()[name] = follow; }

const std::map<std::string, void (*)(Dice&)>& Whim::all() { return whims(); }
