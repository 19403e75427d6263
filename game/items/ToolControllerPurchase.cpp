/*
 * Sends purchases for gold, contribution or crystals and books what the answers bring. Both kinds
 * go out as the same command under different names, and their terms travel with it. Gold is
 * checked before sending; the balances afterwards are taken from the answer, not reckoned here.
 */
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/Resources.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/ItemNews.h"
#include "game/items/PurchaseCommands.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/Sent.h"
#include "game/ui/dialogs/GoldCheck.h"

#include <cmath>

using namespace engine;

bool ToolController::buyTool(int itemId, int num, const PurchaseTerms& terms) {
    double cost = terms.cost > 0 ? terms.cost : double(num) * getToolInfoById(itemId).price;
    // A broken price is rounded up for the check: 9.2 needs 10 gold. Purchases with contribution
    // skip it.
    if (terms.withGold && tellIfTooLittleGold(int64_t(std::ceil(cost)))) {
        postItemChange();
        return false;
    }
    return sent(new ToolBuyCommand("item.buy", itemId, num, terms));
}

bool ToolController::buyLongJingEquip(int itemId, int num, const PurchaseTerms& terms) {
    return sent(new ToolBuyCommand("crystal.buy", itemId, num, terms));
}

void ToolController::retBuyTool(const Dictionary* params, bool quiet, int num) {
    auto* bought = params->dictionary("item");
    auto& item = getToolInfoById(bought->integer("itemId"));
    item.SetInfoFromServer(bought, quiet);
    // The day's offer is updated only when the answer speaks of it.
    if (auto* offer = params->as<Dictionary>("hotItem")) item.hotNum = offer->integer("num");
    postItemChange();
    params->readIfPresent("accPoint", ownAlliance().accPoint);
    player().readGold(params, "remainGold");
    // A 0 is taken as not told, and the crystals stay as they are.
    if (params->integer64("remainCrystal") != 0) player().setCrystal(params->integer64("remainCrystal"));
    // The amount is named only from two pieces on.
    if (!quiet) tellOfPurchase(CCCommonUtils::getIcon(item.itemId), item.getName() + (num > 1 ? " " + amountText(num) : ""));
}

void ToolController::retBuyLongJingEquip(const Dictionary* params, bool quiet) {
    auto* piece = params->dictionary("dragonShard");
    auto& kind = equipment().getKind(piece->integer("itemId"));
    equipment().addPiece(piece);
    takeCrystals(params);
    if (!quiet) tellOfPurchase(CCCommonUtils::getIcon(kind.id), textFor(kind.name));
}
