/*
 * Gives dialogs a common frame and a way to send a march. A subclass passes its layout's name to
 * init, extends bindLayout and supplies the cost through pay.
 */
#include "game/world/popups/TileMarchDialog.h"

#include "game/common/prices/AdvancePayment.h"
#include "game/net/SendAndThen.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/marches/MarchDeparture.h"

using namespace engine;

bool TileMarchDialog::init(std::string_view layout) {
    if (!BaseTileInfo::init(false) || !setLayout(layout)) return false;
    closeOnTapOutside(m_tileBg, [this] {
        playSoundEffect("cancel");
        closeThis();
    });
    return true;
}

void TileMarchDialog::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_tileBg));
    layout.handler("Btnzhencha", this, &TileMarchDialog::closeThis);  // the cross
}

void TileMarchDialog::sendMarch(MarchMethodType type) const {
    // Stops before pay is called, so nothing is taken for a march that isn't sent.
    if (target().tellIfGone()) return;
    auto* command = new WorldMarchCommand({.point = target(), .type = type});
    // Bound to no object, because the dialogs close right after sending, before the answer.
    command->setCallback(Callback::create(nullptr, MarchDeparture::onMarchCallback));
    command->setAdvance(pay());
    sendAndWait(command);
}
