/*
 * Sends orders for items and passes on what becomes of them. The base class puts the item and the
 * count into the request, and on success has the subclass book the goods through takeGoods before
 * it runs the caller's callback. Refusals and failures are told as news, so that screens which
 * wait for the goods hear of them.
 */
#include "game/items/PurchaseCommands.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/channel/Analytics.h"
#include "game/items/ItemNews.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/texts/items/Items.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

ToolPurchaseCommand::ToolPurchaseCommand(std::string_view name, const std::string& itemId, int num, Callback* done,
                                         CheckType type)
    : DialogCommand(name, type, Dictionary::create()), m_itemId(itemId), m_num(num), m_done(done) {
    getCheckDict()->set("itemId", itemId);
    putParam("itemId", itemId);
    putParam("num", num);
}

void ToolPurchaseCommand::handleSuccess(Dictionary* params) {
    takeGoods(params);
    // The goods are booked by now, so the callback can read the new counts. The member is emptied
    // first, so that it can't run twice.
    if (auto done = std::exchange(m_done, nullptr)) done->run();
    Analytics::getInstance()->onPurchase(m_itemId, std::to_string(m_num), 0, "cd");
}

void ToolPurchaseCommand::handleRefusal(Dictionary*) { post(News::purchaseRefused); }

void ToolPurchaseCommand::handleFailure() {
    // Without goods the callback must not run, so it is let go here.
    m_done = nullptr;
    postItemChange();
}

ToolBuyCommand::ToolBuyCommand(std::string_view name, int itemId, int num, const PurchaseTerms& terms)
    : ToolPurchaseCommand(name, std::to_string(itemId), num, terms.done, CheckType::SameValues), m_quiet(terms.quiet) {
    putParam("gold", int(terms.withGold));
    // A batch leaves its count out of the compared values, so orders for 1 and for 10 of an item
    // are the same purchase there.
    if (terms.batch) putParam("batch", 1);
    else getCheckDict()->set("num", num);  // a pack of ten is another purchase than one of them
}

void ToolBuyCommand::takeGoods(Dictionary* params) {
    // The command's name alone decides how the answer is booked: each name but this one counts as
    // a purchase of items.
    if (getCommand() == "crystal.buy") tools().retBuyLongJingEquip(params, m_quiet);
    else tools().retBuyTool(params, m_quiet, num());
}

void tellOfPurchase(const std::string& icon, const std::string& goods) {
    CCCommonUtils::flyHint(icon, "", textFor(Text::itemBought, goods));
}
