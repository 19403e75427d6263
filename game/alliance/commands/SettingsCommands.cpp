/*
 * Fills in the numbered parameters of the naming commands and turns the answers to settings
 * requests into results or news. The two checks for taken names and tags share one way of passing
 * on the server's "result".
 */
#include "game/alliance/commands/SettingsCommands.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/models/News.h"
#include "game/models/State.h"

using namespace engine;

namespace {

constexpr std::array<std::string_view, 5> numerals = {"One", "Two", "Three", "Four", "Five"};

// The stem is taken by value, so append works on a copy: "rank" and index 0 give "rankOne". The
// index must stay below 5.
std::string keyOf(std::string stem, size_t index) { return stem.append(numerals[index]); }

NetResult* verdictIn(const Dictionary* params) { return NetResult::createWithSuccess(TextValue::create(params->text("result"))); }

}  // namespace

void CheckAllianceNameCommand::handleSuccess(Dictionary* params) { callSuccess(verdictIn(params)); }
void CheckAllianceTagCommand::handleSuccess(Dictionary* params) { callSuccess(verdictIn(params)); }

void ChangeAllianceAttributesCommand::handleSuccess(Dictionary* params) {
    // The news goes out only when readGold returns false.
    if (!player().readGold(params, "gold")) post(News::resourcesChanged);
}

AllianceSetRankNameCommand::AllianceSetRankNameCommand(const FiveNames& names) : DialogCommand("al.rankname.set") {
    for (size_t i = 0; i < names.size(); ++i) putParam(keyOf("rank", i), names[i]);
}

AllianceSetTerritoryNameCommand::AllianceSetTerritoryNameCommand(const FiveNames& names) : DialogCommand("al.territoryname.set") {
    for (size_t i = 0; i < names.size(); ++i) {
        // Territories are looked up from 1, while the array counts from 0.
        auto* fortress = findIn(ownAlliance().territory, int(i) + 1);
        putParam(keyOf("name", i), names[i]);
        putParam(keyOf("uid", i), fortress ? fortress->uid : "");
    }
}
