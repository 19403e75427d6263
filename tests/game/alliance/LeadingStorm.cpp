/*
 * Three moves for a storm of random play, each sending alliance or territory commands picked by
 * the dice it is handed. The moves share no state and look at nothing but whether the player is in
 * an alliance, so an order may well come from a lord without the rank for it, or name someone it
 * cannot apply to. No outcome is checked here.
 */
#include "game/alliance/commands/GroundCommands.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/alliance/commands/SettingsCommands.h"
#include "game/models/State.h"
#include "game/world/commands/PlacementCommands.h"
#include "tests/game/app/Lords.h"
#include "tests/game/storm/Agreement.h"
#include "tests/game/world/Places.h"

namespace {

const Whim found("founds an alliance, or dissolves his own", [](Dice& dice) {
    if (player().isInAlliance()) {
        if (dice.percent(20)) (new DismissAllianceCommand)->sendAndRelease();
    } else {
        // The tag is H and two digits, since 10 plus 0 to 89 gives H10 to H99, so its length stays
        // at three.
        auto name = fmt::format("Hawks {}", dice.below(1000));
        (new CreateAllianceCommand(name, fmt::format("H{}", 10 + dice.below(90)), "Wolf", "", "en"))->sendAndRelease();
    }
});

const Whim lead("decides about the alliance's members", [](Dice& dice) {
    auto* member = *dice.oneOf(std::array{osmund, edda, osric, leofric, sigrid, wulfric});
    auto* stranger = dice.percent(50) ? loner : otherLoner;
    switch (dice.below(6)) {
        case 0: return (new AllianceKickMemberCommand(member))->sendAndRelease();
        case 1: return (new AllianceLeaderTransCommand(member))->sendAndRelease();
        case 2: return (new InvitesAllianceCommand(stranger))->sendAndRelease();
        case 3: return (new AcceptAllianceApplyCommand(stranger))->sendAndRelease();
        // Takes the draws 4 and 5, so ranks change twice as often as anything else here. The new
        // rank is 1 to 4; the lead itself moves only through case 1.
        default: return (new SetAllianceRankCommand(member, 1 + dice.below(4)))->sendAndRelease();
    }
});

const Whim settle("changes the alliance, or its ground", [](Dice& dice) {
    int place = Tiles::ground + dice.below(5);
    switch (dice.below(6)) {
        case 0: return (new AllianceLevelUpCommand)->sendAndRelease();
        case 1: return (new ChangeAllianceAttributesCommand("recruit", dice.below(2)))->sendAndRelease();
        case 2: return (new ChangeAllianceAttributesCommand("name", fmt::format("Ravens {}", dice.below(99))))->sendAndRelease();
        case 3: return (new WorldTerritoryBannerCreateCommand(place, "US", 0))->sendAndRelease();
        case 4: return (new WorldTerritoryWarehouseCreateCommand(place))->sendAndRelease();
        // The cancelling names the fixed warehouse tile and ignores the drawn place.
        default: return (new WorldTerritoryWarehouseCancelCommand(Tiles::warehouse, ""))->sendAndRelease();
    }
});

}  // namespace
