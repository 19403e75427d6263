#include "game/app/Controllers.h"
#include "game/items/PurchaseCommands.h"
#include "game/items/ToolController.h"
#include "game/models/GlobalData.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;

namespace {

const Agreement wealth([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    inGame.note("gold", GlobalData::shared()->playerInfo.gold);
    onServer.note("gold", server.player()->dictionary("user")->integer64("gold"));
    inGame.note("crystal", int64_t(GlobalData::shared()->playerInfo.crystal));
    onServer.note("crystal", server.player()->dictionary("user")->integer64("crystal"));
    inGame.note("VIP points", int64_t(GlobalData::shared()->playerInfo.score));
    onServer.note("VIP points", server.player()->dictionary("vip")->integer64("score"));
    auto& store = GlobalData::shared()->resourceInfo;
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
    for (auto& [id, item] : tools().m_toolInfos) inGame.note("item", id, item.getCNT());
    for (auto* item : entriesOf(server.player()->array("items")))
        onServer.note("item", item->integer("itemId"), item->integer("count"));
});

const Whim use("uses an item", [](Dice& dice) {
    auto isOwned = [](auto& entry) { return entry.second.getCNT() > 0; };
    if (auto* entry = dice.oneOf(tools().m_toolInfos | std::views::filter(isOwned))) tools().useTool(entry->first, 1, true);
});

const Whim buy("buys an item", [](Dice& dice) {
    auto isCheap = [](auto& entry) { return entry.second.price > 0 && entry.second.price <= 100; };
    if (auto* entry = dice.oneOf(tools().m_toolInfos | std::views::filter(isCheap)))
        tools().buyTool(entry->first, 1, nullptr, 0, false, false, "", 1);
});

const Whim trade("trades with the merchant", [](Dice& dice) {
    auto* good = dice.oneOf(tools().m_merchantGoods);
    if (!good || dice.percent(20)) return (good ? new ToolMerchantRefreshCommand : new ToolMerchantGetCommand)->sendAndRelease();
    tools().m_merchantBuyIndex = int(good - tools().m_merchantGoods.data()) + 1;
    tools().buyMerchantTool(std::to_string(good->itemId), good->itemNum, int(good->price), good->priceType, nullptr);
});

}  // namespace
