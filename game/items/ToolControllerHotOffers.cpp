// Nothing in the game calls these: the day's offers stand on no screen.

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/items/News.h"
#include "game/items/PurchaseCommands.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/net/Sent.h"
#include "game/ui/dialogs/GoldCheck.h"

using namespace engine;

bool ToolController::buyHotTool(int itemId, int num, Callback* done) {
    int price = getToolInfoById(itemId).hotPrice;
    // The product is taken in 64 bits so that a large number cannot overflow. With too little gold
    // the right side is not evaluated, and no command is made.
    return !tellIfTooLittleGold(int64_t(num) * price) && sent(new ToolHotBuyCommand(std::to_string(itemId), num, price, done));
}

void ToolController::retHotItems(const Dictionary* params) {
    for (auto* offer : recordsOf(params->array("hotItem"))) {
        // Offers for items that the catalogue lacks are skipped. The news goes out once, after the
        // last offer is read.
        auto* item = findTool(offer->integer("itemId"));
        if (!item) continue;
        readAll(offer, {{"price", item->hotPrice}, {"num", item->hotNum}});
        item->isHot = true;
    }
    post(News::mallOffersCame);
}
