#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/models/GlobalData.h"
#include "game/models/State.h"
#include "game/research/ScienceController.h"
#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Agreement membership([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto* record = describeOwnAlliance(server);
    inGame.note("alliance", player().allianceId);
    onServer.note("alliance", record->text("uid"));
    if (!player().isInAlliance()) return;

    auto& alliance = player().allianceInfo;
    const std::pair<const char*, int64_t> values[] = {{"rank", alliance.rank},
                                                      {"curMember", alliance.curMember},
                                                      {"helpcount", alliance.helpcount},
                                                      {"accPoint", alliance.accPoint},
                                                      {"alliancepoint", alliance.alliancepoint}};
    for (auto [key, value] : values) {
        inGame.note("alliance's", key, value);
        onServer.note("alliance's", key, record->integer64(key));
    }
});

const Whim callForHelp("calls for help", [](Dice& dice) {
    auto* queue = dice.oneOf(GlobalData::shared()->allQueuesInfo);
    if (queue && queue->second.canHelp) AllianceManager::getInstance()->callHelp(queue->first);
});

const Whim donate("donates to the alliance's research", [](Dice& dice) {
    auto* science = ScienceController::getInstance();
    if (auto* research = dice.oneOf(science->allianceScienceMap)) science->startDonate(research->first, 1 + dice.below(3));
});

const Whim changeSides("leaves or joins an alliance", [](Dice& dice) {
    if (!player().isInAlliance()) (new ApplyAllianceCommand(dice.percent(50) ? "al_ravens" : "al_tide"))->sendAndRelease();
    else if (dice.percent(30)) (new LeaveAllianceCommand)->sendAndRelease();
});

}  // namespace
