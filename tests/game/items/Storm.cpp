/*
 * Supplies item play for a random run: whims that do something with items, and agreements that
 * write the same facts from the game and from the server into two ledgers. Matching facts need the
 * same name on both sides, or they could not be compared. The objects are built at start-up, but
 * their lambdas touch the game when they are called and not before. A whim picks from what the
 * game holds at that moment and does nothing when the pick is empty.
 */
#include "game/buildings/queues/QueueController.h"
#include "game/items/ToolCommands.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;

namespace {

const Agreement wealth([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    inGame.note("gold", player().gold);
    onServer.note("gold", server.player()->dictionary("user")->integer64("gold"));
    inGame.note("crystal", int64_t(player().crystal));
    onServer.note("crystal", server.player()->dictionary("user")->integer64("crystal"));
    inGame.note("VIP points", int64_t(player().score));
    onServer.note("VIP points", server.player()->dictionary("vip")->integer64("score"));
    auto& store = state().resourceInfo;
    // The first entry spells out `std::pair`, which settles the type for the plain braces after
    // it.
    for (auto [name, amount] : {std::pair{"wood", store.wood},
                                {"food", store.food},
                                {"stone", store.stone},
                                {"iron", store.iron},
                                {"silver", store.silver}}) {
        inGame.note(name, amount);
        onServer.note(name, server.player()->dictionary("resource")->integer64(name));
    }
});

const Agreement items([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    // The game's list also holds items it has none of, which are noted with 0; the server's side
    // notes the entries it has.
    for (auto& [id, item] : tools().m_toolInfos) inGame.note("item", id, item.getCNT());
    for (auto* item : entriesOf(server.player()->array("items")))
        onServer.note("item", item->integer("itemId"), item->integer("count"));
});

const Whim use("uses an item", [](Dice& dice) {
    auto isOwned = [](auto& entry) { return entry.second.getCNT() > 0; };
    // `oneOf` gives null when no item is owned, for instance after the last one was used or sold.
    if (auto* entry = dice.oneOf(tools().m_toolInfos | std::views::filter(isOwned))) tools().useTool(entry->first);
});

const Whim buy("buys an item", [](Dice& dice) {
    // With an offer at hand, three times in ten it is bought and the whim ends; otherwise an
    // ordinary purchase follows. The dice are not thrown for this when there is no offer. The cast
    // to void drops the result, so that both ways out of the lambda return nothing.
    if (auto* offer = dice.oneOf(tools().m_hotTools); offer && dice.percent(30)) return void(tools().buyHotTool(*offer, 1));
    // Prices from 1 to 100 pass; an item with price 0 is left out.
    auto isCheap = [](auto& entry) { return entry.second.price > 0 && entry.second.price <= 100; };
    if (auto* entry = dice.oneOf(tools().m_toolInfos | std::views::filter(isCheap))) tools().buyTool(entry->first, 1);
});

const Agreement vip([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto* record = server.player()->dictionary("vip");
    noteBoth(inGame, onServer, "VIP", record,
             {{"vipLevel", player().vipLevel}, {"loginDays", player().loginDays}, {"nextDayScore", player().nextDayScore}});
    inGame.note("end of VIP", endAhead(state().resetTime(player().vipEndTime)));
    // The server keeps this end in milliseconds and the game's side is in seconds, hence the
    // division before both go through `endAhead`.
    onServer.note("end of VIP", endAhead(record->integer64("vipEndTime") / 1000));
});

const Agreement statuses([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto* ends = server.player()->dictionary("effectState");
    for (auto [id, end] : state().statusEndTime) inGame.note("status", id, endAhead(state().resetTime(int64_t(end))));
    for (auto& id : ends->keys()) onServer.note("status", id, endAhead(ends->integer64(id) / 1000));
    // A bonus is noted when its status stands in the same ledger, so the loops over the ends have
    // to run first. The looked-up key is the name and the number with a space between, as in
    // "status 500200", and has to match the way `note` joins them.
    for (auto& [effect, bonuses] : state().statusEffects)
        for (auto& bonus : bonuses)
            if (inGame.entries.contains(fmt::format("status {}", bonus.stateId)))
                inGame.note("bonus of", bonus.stateId, bonus.value);
    for (auto* bonus : entriesOf(server.player()->array("status")))
        if (auto id = bonus->text("stateId"); onServer.entries.contains("status " + id))
            onServer.note("bonus of", id, bonus->integer("effVal"));
});

const Agreement workshop([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    noteBoth(inGame, onServer, "workshop's", server.player()->dictionary("mixedInfo"),
             {{"materialBackup", player().materialBackup}});
});

const Whim craft("makes or collects materials", [](Dice& dice) {
    constexpr int mostPlaces = 100;  // a damaged number may be as large as any
    auto isWorkshop = [](auto& queue) { return queue.type == QueueType::Material; };
    auto* queue = dice.oneOf(state().allQueuesInfo | std::views::values | std::views::filter(isWorkshop));
    auto* material = dice.oneOf(tools().m_makeTools);
    // Of five throws, 0 to 2 stand for one action each, and 3 and 4 both start a material, which
    // makes that twice as likely. Queue and material are drawn before the switch, whatever is
    // thrown, and either may be null.
    switch (dice.below(5)) {
        // With the cap of 100 the place asked for is never above 101.
        case 0: tools().addMakeToolQueue(std::min(player().materialBackup, mostPlaces) + 1); break;
        case 1: tools().cancelMakeTool(1); break;
        case 2:
            if (queue) tools().getMakeTool(queue->uuid);
            break;
        default:
            if (material) tools().startMakeTool(*material);
    }
});

const Whim boost("buys a status, and uses it", [](Dice& dice) {
    auto isStatus = [](auto& entry) { return entry.second.type == ToolType::Status && entry.second.price > 0; };
    auto* entry = dice.oneOf(tools().m_toolInfos | std::views::filter(isStatus));
    if (!entry) return;
    // The use waits for the purchase to be done. The id is copied into the callback, because
    // `entry` points into the list and need not hold by then. Consent is given beforehand, so no
    // question stops the run.
    auto* use = Callback::create(nullptr, [id = entry->first](Object*) { tools().useTool(id, 1, Consent::Given); });
    tools().buyTool(entry->first, 1, {.done = use, .quiet = true});
});

const Whim compose("puts pieces together", [](Dice& dice) {
    auto isPiece = [](auto& entry) { return entry.second.type == ToolType::Piece; };
    if (auto* entry = dice.oneOf(tools().m_toolInfos | std::views::filter(isPiece)))
        (new ItemComposeCommand(entry->first))->sendAndRelease();
});

const Whim sell("sells an item", [](Dice& dice) {
    auto isOwned = [](auto& entry) { return entry.second.getCNT() > 0; };
    auto* entry = dice.oneOf(tools().m_toolInfos | std::views::filter(isOwned));
    if (entry) (new ToolSellCommand(std::to_string(entry->first), 1))->sendAndRelease();
});

}  // namespace
