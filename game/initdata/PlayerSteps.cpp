#include "engine/base/Log.h"
#include "game/alliance/AllianceManager.h"
#include "game/app/EarlierRecords.h"
#include "game/app/GameController.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/common/SocialPlatforms.h"
#include "game/events/PortActController.h"
#include "game/initdata/InitSteps.h"
#include "game/initdata/SettingGroups.h"
#include "game/lord/PlayerNews.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"

using namespace engine;

namespace {

void readAccount(PlayerInfo& player, const Dictionary* user) {
    readAll(user, {{"level", small(player.level)},
                   {"exp", player.exp},
                   {"maxExp", player.maxExp},
                   {"gold", player.gold},
                   {"crystal", player.crystal},
                   {"payTotal", player.payTotal},
                   {"name", player.name},
                   {"nickName", player.nickName},
                   {"uid", player.uid},
                   {"pic", player.pic},
                   {"country", player.country},
                   {"openedSystem", player.openedSystem},
                   {"gmFlag", player.gmFlag},
                   {"isfirstJoin", player.isfirstJoin},
                   {"registerTime", seconds(player.registerTime)},
                   {"bindFlag", player.bindFlag},
                   {"inviCode", player.inviCode},
                   {"regCountry", player.regCountry},
                   {"autograph", player.autograph},
                   {"officer", player.officer},
                   {"guardian", player.guardian},
                   {"relinquishFlag", player.relinquishFlag},
                   {"relinquishEndTime", player.relinquishEndTime}});
    readPresent(user, {{"chNameCount", player.chNameCount},
                       {"allianceId", player.allianceId},
                       {"lastUpdateTime", player.lastUpdateTime},
                       {"picVer", player.picVer}});
}

void readServers(GlobalData& state, const Dictionary* user) {
    auto& player = state.playerInfo;
    readAll(user, {{"serverMax", state.serverMax}});
    readPresent(user, {{"phoneDevice", state.phoneDevice}, {"deviceBindTimes", state.deviceBindTimes}});
    if (user->readIfPresent("serverId", player.selfServerId) && (!state.keepCurrentServer || player.currentServerId == -1))
        player.currentServerId = player.selfServerId;
    if (user->readIfPresent("crossFightSrcServerId", player.crossFightSrcServerId))
        state.isCrossFight = player.crossFightSrcServerId >= 0;
}

void readCaptures(PlayerInfo& player, const Dictionary* user) {
    player.fallInfo.parse(user);
    player.fallInfoMap.clear();
    player.palaceTimes.clear();
    for (auto* capture : recordsOf(user->array("fallInfo"))) player.fallInfoMap[capture->text("uid")].parse(capture);
    for (auto* palace : recordsOf(user->array("appointGuardianArr")))
        player.palaceTimes[palace->integer("l")] = palace->number("appointEndTime");
}

void readRewardFlight(GlobalData& state) {
    readAll(rowFor("good_action_time"), {{"scaleToTime1", state.goodScaleToTime1},
                                         {"scaleToTime2", state.goodScaleToTime2},
                                         {"moveToTime1", state.goodMoveToTime1},
                                         {"moveToTime2", state.goodMoveToTime2},
                                         {"delayTime", state.goodDelayTime}});
}

/// Accounts of other platforms that lead to the same player.
void readBindings(GlobalData& state, const Dictionary* user) {
    auto& bindings = state.playerInfo.bindInfo;
    bindings.clear();
    if (state.isWeiboEnabled()) bindings[SocialPlatform::Weibo].bindPf = "weibo";
    if (state.isVKEnabled()) bindings[SocialPlatform::VK].bindPf = "vk";
    for (auto* binding : recordsOf(user->array("bindInfo")))
        bindings[CCCommonUtils::getBindType(binding->text("bindPf"))].parse(binding);
}

/// Remembers what the log-in screen wants to know before the next log-in.
void rememberAccount(const PlayerInfo& player, const Dictionary* user) {
    constexpr std::pair<const char*, const char*> texts[] = {
        {"googlePlay", "googlePlayID"}, {"googleAccountName", "googlePlayName"},
        {"facebook", "facebookUserID"}, {"facebookAccountName", "FaceBook_Name"},
        {"deviceId", "device_uid"},     {"email", "custom_uid"},
        {"uuid", "account_uuid"},
    };
    auto& store = deviceStore();
    for (auto [key, name] : texts) store.set(name, user->text(key));
    store.set("email_Confirm", user->integer("emailConfirm"));
    if (!player.uid.empty()) store.set("game_uid", player.uid);
    store.set("chosen_uid", "");  // whomever the player has changed to: he is there
    store.flush();
}

/// Cancels the notices that tell of another lord's city, if he has played on this device: they would come while this one's is
/// open.
void cancelNoticesOfOthers(const PlayerInfo& player) {
    constexpr auto owner = "notices_of";
    if (deviceStore().text(owner) == player.uid) return;
    CCDevice::cancelAllNotices();
    remember(owner, player.uid);
}

/// Reads how far the player is in the tutorial: "3030700", or "3030700+2" with a part of that step.
void readTutorialStep(const Dictionary* user) {
    if (!user->has("guideStep")) return;
    auto step = user->text("guideStep");
    auto parts = CCCommonUtils::splitString(step, "+");
    GuideController::share()->lastStep = parts.size() == 2 ? parts[0] : step;
}

void introduceToChat(const PlayerInfo& player) {
    ChatServiceVantor::setCurrentUserId(player.uid);
    ChatServiceVantor::initDatabase();
    ChatServiceVantor::setPlayerInfo();
    auto& alliance = player.allianceInfo;
    ChatServiceVantor::setPlayerAllianceInfo(alliance.abbr, player.getAllianceId(), alliance.rank, player.isfirstJoin != 0);
}

}  // namespace

void CCCommonUtils::initConfigData(const Dictionary* data) {
    auto* settings = data->dictionary("dataConfig");
    applyWorldSettings(data, settings);
    applyPlayerSettings(data, settings);
    applyFeatureSettings(data, settings);
}

void CCCommonUtils::initVip(const Dictionary* data) {
    auto* vip = data->as<Dictionary>("vip");
    if (!vip) return;
    readAll(vip, {{"score", player().score},
                  {"vipEndTime", gameClock(player().vipEndTime)},
                  {"nextDayScore", player().nextDayScore},
                  {"loginDays", player().loginDays}});
    readPresent(vip, {{"vipLevel", small(player().vipLevel)}});
    player().updateVipEffect(true);
}

void CCCommonUtils::initPlayerInfo(const Dictionary* data) {
    auto *user = data->dictionary("user"), *mixed = data->dictionary("mixedInfo");

    readServers(state(), user);
    readAccount(player(), user);
    EarlierRecords::bringLordUpToDate();
    readCaptures(player(), user);
    readRewardFlight(state());
    city().initOpenTile(user->text("openedPos"));
    CCDevice::setTestinUser(player().uid);
    if (user->has("noticeBanTime")) chat().setNoticeBanTime(user->number("noticeBanTime") / 1000);
    if (!ownAlliance().uid.empty() && ownAlliance().uid != player().getAllianceId())
        alliances().endMembership();  // the player has left, and the news of that were lost
    AllianceManager::takeNews(data->dictionary("alliance"));
    readPresent(user, {{"signIn", port().signedToday}});
    takeNewsOfPlayer(data->dictionary("playerInfo"));
    readPresent(mixed, {{"showEquip", player().showEquip},
                        {"scrollEquip", player().scrollEquip},
                        {"materialBackup", player().materialBackup},
                        {"taskCompleteId", quests().taskCompleteId},
                        {"colorblind", player().colorblind}});
    readBindings(state(), user);
    readAll(data, {{"roomName", player().roomName}});
    rememberAccount(player(), user);
    cancelNoticesOfOthers(player());
    port().addPush();

    state().cityStyle = player().country >= 1 && player().country <= 3 ? player().country - 1 : 0;
    theGame().addMidnightObserver();
    initVip(data);
    if (data->has("firstPayReward")) state().firstPayInfo.parse(data);
    readTutorialStep(user);
    introduceToChat(player());
    theGame().platformCollectUserInfo(player().uid, player().name, std::to_string(player().level));
}
