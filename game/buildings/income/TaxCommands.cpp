/*
 * Tells the server just whether gold pays, and keeps the amount to report the purchase once it
 * succeeds.
 */
#include "game/buildings/income/TaxCommands.h"

#include "game/channel/Analytics.h"

WorldImposeCommand::WorldImposeCommand(int gold) : DialogCommand("world.impose"), m_gold(gold) { putParam("useGold", gold > 0); }

void WorldImposeCommand::handleSuccess(engine::Dictionary*) {
    if (m_gold > 0) Analytics::getInstance()->onPurchase("1", "1", m_gold, "world.impose");
}
