/*
 * Answers the calls for giving and buying gold packs by telling `notBuilt` what can't be done; the
 * arguments go unread, and no gift is stored or popup opened here.
 */
#include "game/base/NotBuilt.h"
#include "game/scripts/LuaController.h"

void LuaController::initExchangeGiftInfo(const engine::Array*) { notBuilt("know which gold packs were given away"); }
void LuaController::updateExchangeGiftInfo(const std::string&, const std::string&, double) {
    notBuilt("remember a gold pack given away");
}
void LuaController::toSelectUser(const std::string&, bool, int) { notBuilt("choose who gets a gold pack"); }
void LuaController::callPayment(const std::string&) { notBuilt("buy the gold pack that a script offers"); }
void LuaController::backToExchange(int) { notBuilt("go back to the offer of gold"); }
