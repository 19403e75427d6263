#include "game/items/PurchaseCommands.h"
#include "game/items/ToolController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/store/offers/MerchantView.h"
#include "host/server/PracticeServer.h"
#include "tests/game/app/PlayedGame.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;

namespace {

/// The travelling merchant chooses his goods for a visitor, so game and server can only agree while the player visits him.
const Agreement merchant([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    if (!PlayedGame::front<MerchantView>() || tools().m_merchantGoods.empty()) return;  // the visit was refused
    for (auto& good : tools().m_merchantGoods)
        inGame.note("merchant's", fmt::format("{} × {}", good.itemNum, good.itemId), int64_t(good.price));
    for (auto* good : entriesOf(server.kept("merchant").array("goods")))
        onServer.note("merchant's", fmt::format("{} × {}", good->text("itemNum"), good->text("itemId")),
                      good->integer64("price"));
});

const Whim trade("trades with the merchant", [](Dice& dice) {
    if (dice.percent(40)) return openFullView(MerchantView::create());
    auto* good = dice.oneOf(tools().m_merchantGoods);
    if (!good || dice.percent(20)) return (good ? new ToolMerchantRefreshCommand : new ToolMerchantGetCommand)->sendAndRelease();
    tools().buyMerchantTool(*good, int(good - tools().m_merchantGoods.data()) + 1);
});

}  // namespace
