/*
 * Sends lottery draws to the server and applies the answers. `send` raises the controller's flag
 * for a draw under way, and `handleSuccess` and `handleFailure` lower it. The type given to the
 * constructor decides throughout whether the wheel or the cards are meant: which count is sent,
 * which money is read, which controller method is called and which news is posted.
 */
#include "game/events/commands/LotteryCommands.h"

#include "game/base/News.h"
#include "game/events/LotteryController.h"
#include "game/events/News.h"
#include "game/models/Fields.h"
#include "game/models/News.h"
#include "game/models/State.h"

using namespace engine;

namespace {

/// Takes what the player has of a lottery's own money and of gold.
void takeMoney(const Dictionary* totals, Field money) {
    readPresent(totals, {money});
    if (!player().readGold(totals, "gold")) post(News::resourcesChanged);  // gold posts them itself
}

void takeChips(const Dictionary* totals) { takeMoney(totals, {"chip", state().resourceInfo.chip}); }

}  // namespace

LotteryActCommand::LotteryActCommand(int type, int position, bool useGold)
    : DialogCommand("lottery.start"), m_type(type), m_position(position) {
    auto& info = lottery().lotteryInfo;
    putParam("type", std::to_string(type));
    putParam("super", "0");
    putParam("position", std::to_string(position));
    // The count sent is the game's own: times2 for cards, times1 for any other type.
    putParam("times", std::to_string(type == LotteryActInfo::Cards ? info.times2 : info.times1));
    putParam("useGold", useGold ? "1" : "0");
}

void LotteryActCommand::send() {
    // Raised before the command goes out, so that no answer can come while the flag is still down.
    lottery().setSendCMD(true);
    CommandBase::send();
}

void LotteryActCommand::handleSuccess(Dictionary* params) {
    lottery().setSendCMD(false);
    // Counts and money are taken first, so that the controller and the listeners to the news below
    // find the new values.
    takeTotals(params);
    if (m_type == LotteryActInfo::Wheel) {
        lottery().lotteryActCmdBack(params);
    } else if (m_type == LotteryActInfo::Cards) {
        // The controller gets only this dictionary, so the position chosen in the constructor is
        // added to it as text.
        params->set("position", std::to_string(m_position));
        lottery().lotteryAct2CmdBack(params);
    }
    postResult(NetResult::createWithSuccess(params));
}

void LotteryActCommand::handleRefusal(Dictionary* params) {
    takeTotals(params);
    if (m_type == LotteryActInfo::Wheel) lottery().noteTurn(params);
}

void LotteryActCommand::takeTotals(const Dictionary* params) const {
    readPresent(params, {{"times1", lottery().lotteryInfo.times1}, {"times2", lottery().lotteryInfo.times2}});
    auto* totals = params->dictionary("resource");
    // Chips belong to the wheel and diamonds to the cards; another type updates no money here.
    if (m_type == LotteryActInfo::Wheel) takeChips(totals);
    if (m_type == LotteryActInfo::Cards) takeMoney(totals, {"diamond", state().resourceInfo.diamond});
}

void LotteryActCommand::handleFailure() {
    lottery().setSendCMD(false);
    postResult(NetResult::create(NetResult::ServerError));
}

void LotteryActCommand::postResult(NetResult* result) const {
    if (m_type == LotteryActInfo::Wheel) post(News::wheelTurned, result);
    if (m_type == LotteryActInfo::Cards) post(News::cardTurned, result);
}

void LotteryCanCelCmd::handleSuccess(Dictionary*) { lottery().endCardGame(); }

// Nothing in the game calls these.

void LotteryBuyCmd::handleSuccess(Dictionary* params) {
    takeChips(params);
    post(News::chipsBought, params);
}

void LotteryBuyCmd::handleRefusal(Dictionary* params) { takeChips(params); }
