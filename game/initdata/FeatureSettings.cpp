/*
 * Spreads the server's settings over the game state, the controllers, the chat service and the
 * device's store. The settings come in named groups with short keys, and the functions here decide
 * which key goes where and what holds if it is missing. Some values are first set to a default, so
 * that an earlier log-in does not show through; others keep what they had. Just the event step
 * also looks into the log-in data outside the settings.
 */
#include "engine/base/Log.h"
#include "game/base/DeviceStore.h"
#include "game/base/text/Strings.h"
#include "game/chat/ChatController.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/common/Switches.h"
#include "game/events/ActivityController.h"
#include "game/events/LotteryController.h"
#include "game/events/PortActController.h"
#include "game/initdata/SettingGroups.h"
#include "game/lord/UploadImageController.h"
#include "game/mail/MailService.h"
#include "game/models/State.h"
#include "game/quests/AchievementController.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/scripts/LuaController.h"
#include "game/store/offers/RepayController.h"

#include <optional>

using namespace engine;

namespace {

/// Whether a switch such as "1|…" or "1.10.2|…" is on: by its first part, which may be the version that the app must have.
std::optional<bool> switchIn(const std::string& text) {
    auto parts = CCCommonUtils::splitString(text, "|");
    // No result is different from off: the caller then leaves the setting as it was.
    if (parts.empty()) return {};
    return CCCommonUtils::isSwitchOn(parts[0]);
}

void applyChatSwitches(GlobalData& state, const Dictionary* settings) {
    auto* switches = settings->dictionary("chat_switch");
    readPresent(switches, {{"k1", ChatServiceVantor::m_autoTranslateWithGoogle}});
    auto list = CCCommonUtils::splitString(switches->text("k3"), "|");
    // Text other than 0 or 1 changes nothing. The mail service and the chat service get the same
    // answer, so that they do not disagree about the list.
    if (!list.empty() && (list[0] == "0" || list[0] == "1")) {
        mailService().setIsNewMailListEnable(list[0] == "1");
        ChatServiceVantor::setIsNewMailListEnable(list[0] == "1");
    }
    if (auto isOn = switchIn(switches->text("k6"))) {
        ChatServiceVantor::setMailNewUIEnable(*isOn);
        mailService().setIsNewMailUIEnable(*isOn);
    }

    // Defaults for a server that does not mention them: native chat on, native mail off. They have
    // to be set before the groups are read.
    ChatServiceVantor::enableNativeChat = true;
    ChatServiceVantor::enableNativeMail = false;
    // One key feeds two fields, which are meant to hold the same answer.
    readGroup(settings, "function_on", {{"k2", state.android_native_chat}, {"k2", ChatServiceVantor::enableNativeChat}});
    readPresent(settings->dictionary("function_on2"), {{"k6", ChatServiceVantor::enableNativeMail}});
    // Has to follow the reads above, so that it overrules the server: its switches cannot turn on
    // a service that is not installed.
    if (!ChatServiceVantor::isInstalled()) {  // the game's own views show chat and mail
        state.android_native_chat = ChatServiceVantor::enableNativeChat = ChatServiceVantor::enableNativeMail = false;
        mailService().setIsNewMailListEnable(false);
    }

    // The false is merely a place to read into; without the key the chat controller is not told
    // anything.
    if (bool isOpen = false; settings->dictionary("function_on2")->readIfPresent("k4", isOpen)) chat().setIsNoticeOpen(isOpen);
    if (auto* notice = settings->as<Dictionary>("notice")) {
        // Divided while it still has 64 bits, then narrowed: 2500 becomes 2, as the remainder is
        // dropped.
        chat().setNoticeShowTime(int(notice->integer64("k1") / 1000));
        chat().setNoticeCharMax(notice->integer("k2"));
        chat().setNoticePrice(notice->integer("k3"));
    }
}

/// Hands a value to the controller that it switches, where the server sends it.
template <class Controller>
void setIfPresent(const Dictionary* group, const char* key, Controller* controller, void (Controller::*set)(int)) {
    // The 0 does not reach the controller when the key is missing, so its own default stays.
    if (int flag = 0; group->readIfPresent(key, flag)) (controller->*set)(flag);
}

void applyControllerSwitches(const Dictionary* settings) {
    if (auto* on = settings->as<Dictionary>("function_on")) {
        lottery().setOpenFlag(on->integer("k3"));
        lottery().setOpenFlag2(on->integer("k6"));
        lottery().setOpenFlag2_ko(on->integer("k8"));
        port().cargoOn = on->flag("k4");
        achievements().setOpenFlag(on->integer("k9"));
    }
    setIfPresent(settings->dictionary("function_on2"), "k10", &uploads(), &UploadImageController::setUploadImageFlag);
    if (auto* on = settings->as<Dictionary>("function_on3")) {
        setIfPresent(on, "k3", &dailyTasks(), &DailyActiveController::setDailyActiveOpenFlag);
        // Just 1 opens the chat rooms; other numbers close them.
        chatRooms().setChatRoomEnable(on->integer("k5") == 1);
    }
}

void applySwitches(ServerSettings& on, const Dictionary* settings) {
    // Reset first, because the reads below may find no such key, and a flag of the previous log-in
    // would then remain.
    on.functionOnK11 = on.isShowTaiwanFlag = false;
    on.chinaFlagK12 = 0;
    readGroup(settings, "function_on", {{"k5", on.functionOnK5}, {"k11", on.functionOnK11}});
    readGroup(settings, "function_on3",
              {{"k5", on.functionOn3K5},
               {"k4", on.isShowTaiwanFlag},
               {"k7", on.territoryTowerSwitch},
               {"k10", on.functionOn3K10},
               {"k11", on.marshallingMax},
               {"k12", on.anniversaryFlag}});
    readGroup(settings, "function_on4", {{"k1", on.inviteSwitch}, {"k9", on.territoryBannerSwitch}});
    readPresent(settings->dictionary("function_on4"), {{"k3", on.anniversaryValue},
                                                       {"k4", on.inviteUrl},
                                                       {"k8", on.shakeK8},
                                                       {"k7", on.shakeK7},
                                                       {"k11", on.functionOn4K11},
                                                       {"k12", on.functionOn4K12}});
    // The last key can overwrite the 0 that was set at the top; without it that 0 stands.
    readPresent(
        settings->dictionary("function_on5"),
        {{"k1", on.allianceShakeSwitch}, {"k2", on.headUploadSwitch}, {"k3", on.asyncSceneResources}, {"k4", on.chinaFlagK12}});
    readGroup(settings, "shake", {{"k5", on.shakeK5}, {"k7", on.shakeGuideText}});

    on.generalConfigText = "0";
    auto* dragonGlass = settings->dictionary("dragonglass_control");
    // The text counts if its switch is exactly 1: a k1 of 5 with a k2 of 1 gives 5, and with a k2
    // of 0 the text stays 0.
    if (dragonGlass->text("k2") == "1") on.generalConfigText = dragonGlass->text("k1");
}

/// Keeps what the device has to know before the next log-in, and switches on what depends on the version of the app.
void applyDeviceSwitches(ServerSettings& on, const Dictionary* settings) {
    auto& store = deviceStore();
    if (auto* group = settings->as<Dictionary>("function_on3")) store.set("connectHKServer", group->text("k9"));
    auto* group = settings->as<Dictionary>("function_on5");
    // Without this group, the device keeps what it stored at an earlier log-in, the HD switch
    // included.
    if (!group) return;
    for (auto [key, name] : {std::pair("k5", "forbiddenDevice"), std::pair("k6", "deviceServer")}) {
        // A key that is not sent leaves the stored value alone, instead of emptying it.
        if (group->has(key)) store.set(name, group->text(key));
    }
    on.equipShareText = "0";
    readPresent(group, {{"k7", on.equipShareText}, {"k11", on.hdVersion}});
    // Uses the version read one line above, so the two must stay in this order.
    if (group->has("k11")) on.hdSwitch = CCCommonUtils::checkVersion(on.hdVersion);
    if (group->has("k10")) on.roleInfoSwitch = CCCommonUtils::checkVersion(group->text("k10"));
    // Unlike the two settings above, this one is written even if its key is missing, and is then
    // 0.
    remember("SERVER_SWITCH_HD", group->has("k11") ? on.hdSwitch : 0);
}

void applyFightsBetweenKingdoms(GlobalData& state, const Dictionary* settings) {
    auto& fight = events().kingdomFight;
    readGroup(settings, "wb_fire", {{"k1", state.wbFireK1}});
    if (auto* condition = settings->as<Dictionary>("wb_condition")) readNumbered(condition, "k", fight.wbCondition);
    if (auto* info = settings->as<Dictionary>("wb_info")) {
        readAll(info, {{"k2", fight.wbInfoText},
                       {"k6", fight.wbInfoK6},
                       {"k7", fight.wbInfoK7},
                       {"k9", fight.wbInfoK9},
                       {"k10", fight.wbInfoK10},
                       {"k11", fight.wbInfoK11}});
        // Raises these two to at least 1, whatever was sent: 0 or -3 becomes 1, and 5 stays 5.
        fight.wbInfoK7 = std::max(fight.wbInfoK7, 1);
        fight.wbInfoK9 = std::max(fight.wbInfoK9, 1);
        // Replaces just a number that is not above zero.
        if (!(fight.wbInfoK10 > 0)) fight.wbInfoK10 = 1;
    }
    // Cleared even if the server sends no scores, so that those of an earlier log-in are gone.
    fight.wbScore.clear();
    readEntries(settings->dictionary("wb_score"), fight.wbScore);
    readGroup(settings, "wb_timing", {{"k1", fight.wbTimingK1}, {"k2", fight.wbTimingK2}});
    readGroup(
        settings, "wb_switch",
        {{"k1", fight.lianShengOn}, {"k2", fight.lianShengVersion}, {"k3", fight.shengDianOn}, {"k4", fight.shengDianVersion}});
    readGroup(settings, "wa_switch", {{"k1", fight.dragonOn}, {"k2", fight.dragonVersion}});
}

void applyEvents(GlobalData& state, const Dictionary* data, const Dictionary* settings) {
    lottery().parseLotteryData(data->dictionary("lottery"));
    // The second lottery is read from the settings, the first from the log-in data itself.
    lottery().parseLotteryData2(settings);
    if (auto* blocked = data->as<Array>("chatShield")) state.chatShieldInfo.parse(blocked);
    // The list of blocked players and its limit come from different places, and the limit is read
    // even if there is no list.
    readPresent(settings, {{"chatShieldMax", state.chatShieldInfo.limit}});
    scripts().initExchangeGiftInfo(data->array("exchange_gift"));

    repayEvents().initRepayInfo(data->as<Dictionary>("repayinfo"));
    // These two rewards are handed over if they were sent, while the repay information above goes
    // on without a check.
    if (auto* rewards = data->as<Dictionary>("sevenreward")) repayEvents().initSevenReward(rewards);
    if (auto* rewards = data->as<Dictionary>("newYearReward")) repayEvents().initNewYearReward(rewards);
}

}  // namespace

// Takes the log-in data as a whole and the settings separately. The controllers' switches are set
// before the events are read, so the lottery has its flags when its data arrive.
void applyFeatureSettings(const Dictionary* data, const Dictionary* settings) {
    applyChatSwitches(state(), settings);
    applyControllerSwitches(settings);
    applySwitches(state(), settings);
    applyDeviceSwitches(state(), settings);
    applyEvents(state(), data, settings);
    applyFightsBetweenKingdoms(state(), settings);
}
