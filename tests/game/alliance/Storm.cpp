/*
 * Compares the game's view of the player's alliance with the server's, and lets chance pick things
 * to do with it. The agreements write the same facts under the same keys into two ledgers, one
 * filled from the game's models and one from the server's records, so that a difference shows as
 * unequal notes. The whims throw dice and then send a command or call a controller, without
 * looking at the outcome.
 */
#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/EconomyCommands.h"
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
    // The id is noted above this return, so membership itself is compared even for a player
    // without an alliance. What follows needs ownAlliance().
    if (!player().isInAlliance()) return;

    auto& alliance = ownAlliance();
    noteBoth(inGame, onServer, "alliance's", record,
             {{"rank", alliance.rank},
              {"curMember", alliance.curMember},
              {"helpcount", alliance.helpcount},
              {"accPoint", alliance.accPoint},
              {"alliancepoint", alliance.alliancepoint}});
});

const Agreement research([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    if (!player().isInAlliance()) return;
    auto describe = [](int level, int stars, int progress) { return fmt::format("{}, {} stars and {}", level, stars, progress); };
    auto& known = academy().allianceScienceMap;
    auto* alliance = ownAlliance(server);
    if (!alliance) return;  // he has just left it
    for (auto& [id, research] : known)
        inGame.note("alliance's research", id, describe(research.level, research.star, research.currentPro));
    // A research that the game doesn't know is passed over here, while one that only the game
    // knows stays in a single ledger.
    for (auto* research : entriesOf(describeAllianceResearch(*alliance)))
        if (int id = research->integer("scienceId"); known.contains(id))
            onServer.note("alliance's research", id,
                          describe(research->integer("level"), research->integer("star"), research->integer("currentPro")));
});

const Whim callForHelp("calls for help", [](Dice& dice) {
    auto* queue = dice.oneOf(state().allQueuesInfo);
    if (queue && queue->second.canHelp) alliances().callHelp(queue->first);
});

const Whim donate("donates to the alliance's research", [](Dice& dice) {
    if (dice.percent(10)) return academy().costCDDonate();
    // Adding 1 keeps the second argument from being 0.
    if (auto* research = dice.oneOf(academy().allianceScienceMap)) academy().startDonate(research->first, 1 + dice.below(3));
});

const Whim changeSides("leaves or joins an alliance", [](Dice& dice) {
    // Outside an alliance, each call applies to one of the two. Inside, most calls do nothing.
    if (!player().isInAlliance()) (new ApplyAllianceCommand(dice.percent(50) ? "al_ravens" : "al_tide"))->sendAndRelease();
    else if (dice.percent(30)) (new LeaveAllianceCommand)->sendAndRelease();
});

const Whim give("gives to the alliance's funds",
                [](Dice& dice) { (new AllianceDonateCommand(1, DonationCommand::Kind(dice.below(2))))->sendAndRelease(); });

}  // namespace
