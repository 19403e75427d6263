/*
 * Turns what happens in the game into calls by name on the channel's statistics plug-in. Sessions,
 * errors and events are called outright; charges, purchases and the account are sent only if the
 * plug-in has the function. Reports are maps of texts, so numbers are turned into text first.
 * reportGoldSpent works out a price from a reply and feeds it to onPurchase.
 */
#include "game/channel/Analytics.h"

#include "engine/base/Log.h"
#include "game/base/DeviceStore.h"
#include "game/channel/ChannelSdk.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"

using namespace engine;
using ChannelSdk::analytics;

namespace {

constexpr auto sample = "test";

void tell(std::string_view function, const Analytics::Report& report) { analytics().callIfSupported(function, report); }

}  // namespace

void Analytics::startSession() { analytics().call("startSession"); }

void Analytics::stopSession() { analytics().call("stopSession"); }

void Analytics::setSessionContinueMillis(int milliseconds) { analytics().call("setSessionContinueMillis", milliseconds); }

void Analytics::setCaptureUncaughtException(bool captures) { analytics().call("setCaptureUncaughtException", captures); }

bool Analytics::isFunctionSupported(std::string_view name) const { return analytics().isFunctionSupported(name); }

void Analytics::logError(std::string_view id, std::string_view message) { analytics().call("logError", id, message); }

void Analytics::logEvent(std::string_view id) { analytics().call("logEvent", id); }

void Analytics::logEvent(std::string_view id, const Report& report) { analytics().call("logEvent", id, report); }

void Analytics::logTimedEventBegin(std::string_view id) { analytics().call("logTimedEventBegin", id); }

void Analytics::logTimedEventEnd(std::string_view id) { analytics().call("logTimedEventEnd", id); }

// The steps share one event name and differ only in their "id": step "3" is logged as GUIDE_LINE
// with id "3".
void Analytics::doGuide(const std::string& step) { logEvent("GUIDE_LINE", {{"id", step}}); }

// The values are read at the moment of the call, so a new level or server is reported only when
// this is called again.
void Analytics::setAccount() {
    if (!isFunctionSupported("setAccount")) return;
    analytics().call("setAccount", Report{{"Account_Id", state().platformUID},
                                          {"Account_Name", player().uid},
                                          {"Account_Type", state().platform},
                                          {"Account_Level", std::to_string(player().level)},
                                          {"Account_Age", "1"},
                                          {"Account_Operate", "0"},
                                          {"Account_Gender", "2"},
                                          {"Server_Id", deviceStore().text("server_id")}});
}

void Analytics::onChargeRequest(const Report& report) { tell("onChargeRequest", report); }

void Analytics::onChargeSuccess(std::string_view order) { analytics().callIfSupported("onChargeSuccess", order); }

void Analytics::onChargeFail(const std::string& order, const std::string& reason) {
    tell("onChargeFail", {{"Order_Id", order}, {"Fail_Reason", reason}});
}

void Analytics::onPurchase(const std::string& item, const std::string& count, int64_t gold, const std::string& kind) {
    logInfo("Analytics::onPurchase :id ={},num ={},gold ={},type ={}", item, count, gold, kind);
    // Asked here and not through callIfSupported, so that no tool is looked up for a report that
    // would be dropped.
    if (!isFunctionSupported("onPurchase")) return;
    Report report{{"Item_Id", item},
                  {"Item_Type", kind},
                  {"Item_Count", count},
                  {"Virtual_Currency", std::to_string(gold)},
                  {"Currency_Type", "gold"}};
    // Without gold the price comes from the tool's own record, so the item has to be the number of
    // a tool. Its type then replaces the given kind, and its price is rounded to a whole number:
    // 19.6 becomes "20".
    if (gold == 0) {
        auto& tool = tools().getToolInfoById(intOf(item));
        report["Item_Type"] = std::to_string(tool.type);
        report["Virtual_Currency"] = fmt::format("{:.0f}", tool.price);
    }
    analytics().call("onPurchase", report);
}

void Analytics::onChargeOnlySuccess() {
    tell("onChargeOnlySuccess", {{"Order_Id", sample}, {"Currency_Amount", "1"}, {"Currency_Type", "CNY"}});
}

void Analytics::onUse() { tell("onUse", {{"Item_Id", sample}, {"Item_Count", "1"}}); }

void Analytics::onReward() { tell("onReward", {{"Item_Id", sample}, {"Item_Count", "1"}}); }

void Analytics::startLevel() { tell("startLevel", {{"Level_Id", sample}}); }

void Analytics::finishLevel() { tell("finishLevel", {{"Level_Id", sample}}); }

void Analytics::failLevel() { tell("failLevel", {{"Level_Id", sample}, {"Fail_Reason", sample}}); }

void Analytics::startTask() { tell("startTask", {{"Task_Id", sample}}); }

void Analytics::finishTask() { tell("finishTask", {{"Task_Id", sample}}); }

void Analytics::failTask() { tell("failTask", {{"Task_Id", sample}, {"Fail_Reason", sample}}); }

void reportGoldSpent(const Dictionary* reply, std::string_view goldKey, const std::string& item, const std::string& kind) {
    // The reply holds what is left, so this must run before the player's gold is updated: with 500
    // in hand and 420 in the reply, 80 were spent, but after the update the difference would be 0.
    // An empty text under the key counts as nothing spent.
    int64_t spent = reply->text(goldKey).empty() ? 0 : player().gold - reply->integer64(goldKey);
    // A difference of 0 has to stop here, since onPurchase would take it as a sign to report the
    // tool's own price. A balance that grew isn't reported either.
    if (spent > 0) Analytics::getInstance()->onPurchase(item, "1", spent, kind);
}
