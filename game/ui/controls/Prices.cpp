#include "game/ui/controls/Prices.h"

#include "engine/draw/text/Label.h"
#include "engine/scene/CenteredRow.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"

using namespace engine;

void showGoldPrice(Label* label, int64_t gold) {
    if (!label) return;
    label->setString(gold > 0 ? CC_CMDITOA(gold) : textFor("103672"));
    if (auto* row = dynamic_cast<CenteredRow*>(label->getParent()))
        for (auto& part : row->getChildren())
            if (part.get() != label) part->setVisible(gold > 0);
}
