/*
 * Registers a whim that buys one of the first two goods in the shop's list.
 */
#include "game/items/ToolController.h"
#include "game/unopened/alliance/commands/ShopStockCommands.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Whim shop("stocks the alliance's shop, or buys there", [](Dice& dice) {
    auto* goods = dice.oneOf(tools().m_allianceShopTools | std::views::take(2));
    // With no goods in the list there is nothing to choose, and no command is sent.
    if (!goods) return;
    if (dice.percent(50)) (new AllianceShopLeaderBuyCommand(std::to_string(*goods), 1))->sendAndRelease();
    (new AllianceShopUserBuyCommand(std::to_string(*goods), 1))->sendAndRelease();
});

}  // namespace
