/*
 * Lets random play reach the equipment, the crystals and the forge. One agreement writes down the
 * pieces as the game and as the server know them, and three whims send the requests that move
 * them. A whim does nothing on a turn for which it finds nothing suitable.
 */
#include "game/buildings/queues/QueueController.h"
#include "game/equipment/EquipmentCommands.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/ToolController.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

namespace {

// Both sides must use the same words and the same uuid and kind, or equal pieces would be noted as
// different ones.
const Agreement pieces([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    for (auto& [uuid, kind] : equipment().m_wornEquipMap) inGame.note("worn", uuid, kind);
    for (auto& [uuid, kind] : equipment().m_bagEquipMap) inGame.note("in the bag", uuid, kind);
    for (auto* piece : entriesOf(server.player()->array("equip")))
        onServer.note(piece->flag("on") ? "worn" : "in the bag", piece->text("uuid"), piece->integer("itemId"));
});

// With a piece both worn and spare, the chances are 25% to take off, 45% to put on, 15% to give up
// and 15% to turn into material. An empty map yields null, which skips its branches.
const Whim change("changes or gives up equipment", [](Dice& dice) {
    auto *worn = dice.oneOf(equipment().m_wornEquipMap), *spare = dice.oneOf(equipment().m_bagEquipMap);
    if (worn && dice.percent(25)) equipment().startTakeOffEquipment(worn->first);
    else if (spare && dice.percent(60)) equipment().startPutOnEquipment(spare->first);
    else if (spare && dice.percent(50)) equipment().startDesEquipment(spare->first);
    else if (spare) equipment().startMaterialCreate(spare->second, MaterialCreateCommand::Equipment);
});

// Half the turns sell a crystal if one is owned; the others buy one if a tool has a crystal price.
const Whim crystals("buys or sells a crystal", [](Dice& dice) {
    auto isCrystal = [](auto& entry) { return entry.second.priceCrystal > 0; };
    auto* offer = dice.oneOf(tools().m_toolInfos | std::views::filter(isCrystal));
    auto* owned = dice.oneOf(equipment().m_crystalEquipMap);
    if (owned && dice.percent(50)) equipment().startSellLongEquipment(owned->first);
    else if (offer) tools().buyLongJingEquip(offer->first, 1);
});

// A new sword is started only while no forging queue is busy. Otherwise the running one is hurried
// with gold in 70% of the turns and cancelled in the rest.
const Whim forge("forges", [](Dice& dice) {
    constexpr int sword = 1000005, gold = 500;
    auto* busy = queues().findBusy(QueueType::Forging);
    if (!busy) equipment().startCreateEquipment(std::to_string(sword));
    else if (dice.percent(70)) queues().startCCDQueue(busy->qid, {.gold = gold});
    else queues().startCancelQueue(busy->qid);
});

}  // namespace
