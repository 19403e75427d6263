#include "game/events/commands/LotteryCommands.h"

#include "game/base/News.h"
#include "game/events/LotteryController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

using namespace engine;

namespace {

/// Takes what the player has of a lottery's own money and of gold.
void takeMoney(const Dictionary* totals, Field money) {
    readPresent(totals, {money});
    if (!player().readGold(totals, "gold")) post("city_resources_update");
}

}  // namespace

LotteryActCommand::LotteryActCommand(int type, int position, bool useGold)
    : DialogCommand("lottery.start"), m_type(type), m_position(position) {
    auto& info = lottery().lotteryInfo;
    putParam("type", std::to_string(type));
    putParam("super", "0");
    putParam("position", std::to_string(position));
    putParam("times", std::to_string(type == LotteryActInfo::Cards ? info.times2 : info.times1));
    putParam("useGold", useGold ? "1" : "0");
}

void LotteryActCommand::send() {
    lottery().setSendCMD(true);
    CommandBase::send();
}

void LotteryActCommand::handleSuccess(Dictionary* params) {
    auto& store = state().resourceInfo;
    lottery().setSendCMD(false);
    readPresent(params, {{"times1", lottery().lotteryInfo.times1}, {"times2", lottery().lotteryInfo.times2}});
    if (m_type == LotteryActInfo::Wheel) {
        takeMoney(params->dictionary("resource"), {"chip", store.chip});
        lottery().lotteryActCmdBack(params);
    } else if (m_type == LotteryActInfo::Cards) {
        takeMoney(params->dictionary("resource"), {"diamond", store.diamond});
        params->set("position", std::to_string(m_position));
        lottery().lotteryAct2CmdBack(params);
    }
    tellScreens(NetResult::createWithSuccess(params));
}

void LotteryActCommand::handleFailure() {
    lottery().setSendCMD(false);
    tellScreens(NetResult::create(NetResult::ServerError));
}

void LotteryActCommand::tellScreens(NetResult* result) const {
    if (m_type == LotteryActInfo::Wheel) post("LOTTERYACTVIEWCMD", result);
    if (m_type == LotteryActInfo::Cards) post("LOTTERYACTVIEWCMD2", result);
}

void LotteryCanCelCmd::handleSuccess(Dictionary*) { lottery().endCardGame(); }

void LotteryBuyCmd::handleSuccess(Dictionary* params) {
    takeMoney(params, {"chip", state().resourceInfo.chip});
    post("BUYCHIPBACK", params);
}
