/*
 * Writes a gold price or the word for free on a label, then adapts the button around it and the
 * pictures beside it.
 */
#include "game/ui/controls/Prices.h"

#include "engine/scene/CenteredRow.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/texts/Dialogs.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

/// Colours the button of a price: gold where it costs gold, green where it is free.
void dressButtonOf(const Node* price, bool isFree) {
    // Climbs to the nearest button above the label, however deep the label lies; without one,
    // nothing is coloured.
    for (auto* node = price->getParent(); node; node = node->getParent())
        if (auto* button = dynamic_cast<ControlButton*>(node))
            return button->setBackground(CCLoadSprite::getSF(isFree ? "btn_green3.png" : "bnt_02.png"));
}

}  // namespace

void showGoldPrice(Label* label, int64_t gold) {
    auto text = gold > 0 ? CC_CMDITOA(gold) : textFor(Text::freeNow);
    // An unchanged text ends the call, so the button and the row are touched only when the price
    // shown changes.
    if (!label || label->getString() == text) return;
    label->setString(text);
    dressButtonOf(label, gold <= 0);
    // The other parts of the row, such as the gold's picture, are hidden when nothing is to be
    // paid.
    if (auto* row = dynamic_cast<CenteredRow*>(label->getParent()))
        for (auto& part : row->getChildren())
            if (part.get() != label) part->setVisible(gold > 0);
}
