/*
 * Adds marches to a storm of random play. Whims send, join, hasten and recall them as the dice
 * fall, and an agreement notes the same facts from the game and from the practice server in two
 * ledgers. The whims use the game's own commands and requests instead of changing records
 * directly. Apart from sending, they first look whether there is a march, a tool or a rally to
 * work on, because nothing here fixes the order in which they run.
 */
#include "game/alliance/commands/WarCommands.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/commands/MarchRequests.h"
#include "game/world/WorldController.h"
#include "host/answers/marches/March.h"
#include "tests/game/storm/Agreement.h"
#include "tests/game/world/Places.h"

#include <span>

using namespace engine;

namespace {

const Agreement marches([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    // The game lets a march come home a moment later than the server: those on their way home count only by their soldiers.
    auto describe = [](int state, int target, int64_t soldiers) {
        // Both ledgers share this wording, so that equal marches give equal notes: 30 soldiers
        // staying at tile 9 read "30 in state 1 at 9" on either side.
        return fmt::format("{} in state {} at {}", soldiers, state, target);
    };
    for (auto& [uuid, march] : world().marches) {
        int64_t soldiers = 0;
        for (auto& [id, type] : march.soldiers) soldiers += type.total;
        if (march.isOwn() && march.stateType != MarchState::Returning)
            inGame.note("march", uuid, describe(march.stateType, march.targetIndex, soldiers));
    }
    for (auto& march : March::all(server))
        if (march.isOwn() && !march.isReturning())
            onServer.note("march", march.uuid(), describe(march->integer("sType"), march.targetIndex(), sizeOf(march.army())));

    for (auto& [id, type] : state().armyList) inGame.note("on the march", id, type.march);
    for (auto* type : entriesOf(server.player()->array("army")))
        onServer.note("on the march", type->text("id"), type->integer64("march"));
});

const Whim send("sends a march", [](Dice& dice) {
    using namespace Tiles;
    // A pair ties a tile to an order for it, and a tile may stand here under several orders, as
    // wolf does for an attack and for starting a rally.
    constexpr std::pair<int, MarchMethodType> targets[] = {{wood, MethodNormal},
                                                           {wolf, MethodMonster},
                                                           {strangersCamp, MethodNormal},
                                                           {strangersCamp, MethodScout},
                                                           {fortress, MethodNormal},
                                                           {wolf, MethodRallyStart},
                                                           {giant, MethodRallyStart},
                                                           {wildVillage, MethodNormal},
                                                           {strangersVillage, MethodScout},
                                                           {ownVillage, MethodType11},
                                                           {ownVillage, MethodVillageCollect},
                                                           {pond, MethodFishing},
                                                           {ground, MethodNormal},
                                                           {wolvesFortress, MethodNormal},
                                                           {mine, MethodNormal},
                                                           {trebuchet, MethodNormal}};
    auto [target, kind] = *dice.oneOf(std::span(targets));
    // At this chance of 30 in 100 the whim ends with the deploy view open, and sends no command
    // itself.
    if (dice.percent(30)) return world().openMarchDeploy({.point = target, .type = kind, .wtIndex = 1});
    // Scouts travel without soldiers. For the other orders the added one keeps a draw of zero from
    // sending an empty army.
    auto* soldiers = kind == MethodScout ? nullptr : recordOf({{"107001", 1 + dice.below(200)}});
    (new WorldMarchCommand({.point = target, .type = kind, .soldiers = soldiers, .wtIndex = 1}))->sendAndRelease();
});

const Whim join("joins an ally's rally", [](Dice& dice) {
    // The number is drawn before the request goes out, since the answer comes later and must not
    // hold on to the dice, which are passed by reference.
    sendAndThen(new GetAllianceWarListCommand, [soldiers = 1 + dice.below(100)](Dictionary* wars) {
        for (auto* war : entriesOf(wars->array("list"))) {
            // Rallies that the player started himself are passed over, as are wars without a team
            // to join. Returning at the first match keeps it to one march per answer.
            bool isAllys = war->flag("mySide") && war->text("attackUid") != player().uid;
            if (!isAllys || war->text("teamId").empty()) continue;
            return (new WorldMarchCommand({.point = war->integer("attackId"),
                                           .type = MethodRallyJoin,
                                           .soldiers = recordOf({{"107001", soldiers}}),
                                           .team = war->text("teamId")}))
                ->sendAndRelease();
        }
    });
});

const Whim hasten("hastens a march", [](Dice& dice) {
    constexpr int spurs = 200211;
    // With no marches about there is nothing to pick, hence the test below. The map holds foreign
    // marches beside the player's own, so either may be drawn.
    auto* march = dice.oneOf(world().marches);
    if (march && toolOf(spurs).getCNT() > 0) MarchRequests::afterMarchSpeedUp(march->first, spurs);
});

const Whim recall("recalls a march", [](Dice& dice) {
    if (auto* march = dice.oneOf(world().marches)) (new WorldMarchCancelCommand(march->first, ""))->sendAndRelease();
});

}  // namespace
