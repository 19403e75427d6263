#include "game/events/ActivityController.h"
#include "game/events/commands/LotteryCommands.h"
#include "game/events/commands/WishCommands.h"
#include "game/events/LotteryController.h"
#include "game/events/PortActController.h"
#include "game/models/GlobalData.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Agreement events([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto& state = *GlobalData::shared();
    auto& player = *server.player();
    auto compare = [&](const char* what, int64_t known, const char* record, const char* key) {
        inGame.note(what, known);
        onServer.note(what, player.dictionary(record)->integer64(key));
    };
    compare("chips", state.resourceInfo.chip, "resource", "chip");
    compare("diamonds", state.resourceInfo.diamond, "resource", "diamond");
    compare("lottery", LotteryController::shared()->lotteryInfo.type, "lottery", "type");
    compare("signed in", PortActController::getInstance()->signedToday, "user", "signIn");
    compare("welcome gifts", PortActController::getInstance()->newPlayerDay, "newSignIn", "day");
    compare("cargo", PortActController::getInstance()->cargoTime * 1000, "cargo", "rewardTime");
});

const Whim gamble("plays the lottery or wishes", [](Dice& dice) {
    auto* lottery = LotteryController::shared();
    if (dice.percent(30)) (new SacrificeBuyCommand(dice.below(5), dice.below(2), 1))->sendAndRelease();
    else if (!lottery->getSendCMD())
        (new LotteryActCommand(lottery->lotteryInfo.type, 1 + dice.below(9), true))->sendAndRelease();
});

const Whim visitPort("collects at the port", [](Dice& dice) {
    auto* port = PortActController::getInstance();
    if (dice.percent(50)) port->startTimeRwd();
    else if (dice.percent(50)) port->startGetCheckInRwd(dice.percent(50));
    else port->startGetNewPlayerRD();
});

}  // namespace
