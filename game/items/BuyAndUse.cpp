/*
 * Leads an order from the question through the payment to the use of the item. buyAndUse asks,
 * buyForUse pays, and useBought runs when the purchase is done. Each of the three checks for
 * hindrances anew, because time passes between them. The callbacks hold copies of the purpose,
 * since they run after the calling function has returned.
 */
#include "game/items/BuyAndUse.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/Names.h"
#include "game/items/ItemEffects.h"
#include "game/items/PurchaseCommands.h"
#include "game/items/ToolController.h"
#include "game/net/Waiting.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// The item's own obstacles come first, and the purpose is asked only if there are none, so the
// player reads one message at most.
bool tellIfHindered(int itemId, const ItemPurpose& purpose) { return tellIfUnusable(toolOf(itemId)) || purpose.tellIfHindered(); }

/// Uses what was bought. On a slow line the purpose may be gone when the item comes. The player keeps the item then, and reads
/// that he has it.
void useBought(int itemId, int count, const ItemPurpose& purpose) {
    Waiting waiting;
    if (!tellIfHindered(itemId, purpose) && purpose.use()) return;
    tellOfPurchase(CCCommonUtils::getIcon(itemId), toolOf(itemId).getName() + (count > 1 ? " " + amountText(count) : ""));
}

}  // namespace

// The warning is worked out now, while the use happens later. Consent counts as given because
// buyAndUse shows that warning before paying.
ItemPurpose plainUse(int itemId, int count) {
    return {.use = [=] { return tools().useTool(itemId, count, Consent::Given); },
            .warning = tools().warningBeforeUse(itemId, count)};
}

void buyAndUse(int itemId, const ItemPurpose& purpose, std::string_view questionKey) {
    if (tellIfHindered(itemId, purpose)) return;
    // A warning takes precedence over the caller's question. If both are empty, the purchase
    // starts at once.
    auto question = purpose.warning.empty() && !questionKey.empty() ? textFor(questionKey) : purpose.warning;
    auto* onYes = Callback::create(nullptr, [=](Object*) {
        playSoundEffect("diamonds");
        buyForUse(itemId, 1, purpose);
    });
    if (question.empty()) return onYes->run();
    auto* dialog = YesNoDialog::showButtonAndGold(question, onYes, textFor(Text::buyAndUse), int64_t(toolOf(itemId).price));
    if (dialog) dialog->holdsWhile(purpose.isWanted);
}

void buyForUse(int itemId, int count, const ItemPurpose& purpose) {
    if (tellIfHindered(itemId, purpose)) return;
    Waiting waiting;
    auto* done = Callback::create(nullptr, [=](Object*) { useBought(itemId, count, purpose); });
    tools().buyTool(itemId, count, {.done = done, .quiet = true});
}
