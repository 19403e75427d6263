#include "game/initdata/InitData.h"

#include "engine/base/Log.h"
#include "game/alliance/AllianceManager.h"
#include "game/app/DeviceCommands.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Unasked.h"
#include "game/buildings/News.h"
#include "game/chat/ChatController.h"
#include "game/chat/KeptWords.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/service/UnsentLines.h"
#include "game/common/Switches.h"
#include "game/equipment/News.h"
#include "game/events/ActivityController.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/initdata/DataParse.h"
#include "game/initdata/InitSteps.h"
#include "game/initdata/News.h"
#include "game/items/ItemNews.h"
#include "game/items/StatusCommands.h"
#include "game/login/ServerChangeCommand.h"
#include "game/lord/LevelNews.h"
#include "game/lord/News.h"
#include "game/mail/MailService.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/purchase/PayController.h"
#include "game/push/PushBase.h"
#include "game/quests/AchievementController.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/News.h"
#include "game/store/News.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/troops/News.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/commands/WorldActivityGetCommand.h"
#include "game/world/MapUpdates.h"
#include "game/world/marches/DoubtedMarches.h"
#include "game/world/News.h"
#include "game/world/throne/TimerController.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

/// Lets the game begin: commands may go out and pushes may come in.
void doWhenInitComplete(const Dictionary*) {
    bool isFirst = isInScene(SceneController::Loading) && !state().isInitFinish;
    if (isFirst && GlobalData::isGoogle()) payments().initGoogle();
    post(isFirst ? News::firstDataRead : News::resourcesChanged);

    state().isInitFinish = state().isInitPushReady = true;
    state().isInitRunning = false;
    PushBase::handleEarlyPushes();

    auto device = deviceStore().text("phoneDevice");
    if (!device.empty() && device != state().phoneDevice) (new PhoneDeviceCommand(device))->sendAndRelease();
}

/// Fetches what the log-in data do not have.
void getGameDataAfterInit(const Dictionary*) {
    Unasked unasked;
    if (CCCommonUtils::isServerCrossOpen()) world().getServerList();
    (new WorldActivityGetCommand)->sendAndRelease();
    (new ShowStatusItemCommand)->sendAndRelease();
    achievements().getDataFromServer();
    achievements().getMedalDataFormServer();
    dailyTasks().getDataFormServer();

    chat().setDisableTranslateLang();
    ChatServiceVantor::setGameLanguage();
    ChatServiceVantor::setAutoTranlateEnable();
    if (ChatServiceVantor::enableNativeChat) chat().getNewMsg(ChatServiceVantor::getChannelInfo());
    else if (chatRooms().getChatRoomEnable()) ChatRooms::initChatRoomList();  // the Java chat keeps the rooms by itself
    keptWords().lookForUnanswered();
    UnsentLines::getInstance()->sendThoseOfLastTime();
}

void resetChats() {
    chat().m_countryMsgs.clear();
    chat().m_commentMsgs.clear();
    chat().m_countryHasMore = true;
    chat().forgetAllianceMessages();
    chat().expectMissedLines();
}

/// Ends what is older than the data: earlier ones that are still being applied, and the pushes that wait for their end. Forgets
/// what the data name only as long as it lasts.
void beginReading() {
    DataParse::stop();
    PushBase::forgetEarlyPushes();
    state().isInitRunning = true;
    player().setAllianceId("");
    events().currentEvent.reset();
    alliances().events.clear();  // only events older than those that are held can be fetched
}

/// For a player who missed the news of his new level.
void postLevelsSince(int level) {
    LevelNews::countFrom(level);
    if (LevelNews::areDue()) post(News::levelRose);
}

/// For a player who missed the news of his removal, or the answer when he left by himself.
void leaveLostAlliance() {
    alliances().exitAlliance();
    YesNoDialog::showYesDialog(textFor(Text::notInAlliance));
}

/// Follows a city that has moved to another kingdom, for a player who missed the news of that, or the reply. From a war he is
/// taken home once he has read that he goes.
void followCity(bool wasAtWar) {
    auto& wayHome = events().kingdomFight.ckfLeaveData;
    if (!wasAtWar) ServerChangeCommand::follow(ServerChangeCommand::wayBackIn());
    else if (!wayHome) wayHome = ServerChangeCommand::wayBackIn();
}

void takeAll(Dictionary* data) {
    for (int step = 0; step < CCCommonUtils::lastInitStep; ++step) CCCommonUtils::initOperation(step, data);
}

/// Drops the pages that the Java chat was still to fetch; it counts anew.
void resetBatches() {
    for (auto& pages :
         {chat().m_chatBatches, chat().m_userInfoBatches, mailService().mailMsgBatches, mailService().mailDataBatches})
        pages->clear();
    ChatServiceVantor::m_curSendChatIndex = ChatServiceVantor::m_curSendMailIndex = ChatServiceVantor::m_curUserInfoIndex = 0;
}

using Step = void (*)(const Dictionary*);

/// In the order in which they build on each other. Each has its fixed number; some numbers have no step.
constexpr Step steps[] = {
    nullptr,
    nullptr,
    CCCommonUtils::initTime,
    CCCommonUtils::initEffect,
    CCCommonUtils::initTranslation,
    CCCommonUtils::initGaid,
    CCCommonUtils::initEffectState,
    CCCommonUtils::initStatus,
    CCCommonUtils::initConfigData,
    CCCommonUtils::initPlayerInfo,
    CCCommonUtils::initWorld,
    CCCommonUtils::initPray,
    CCCommonUtils::initLord,
    CCCommonUtils::initPushSetting,
    CCCommonUtils::initBusinessMan,
    CCCommonUtils::initMonthLyCards,
    CCCommonUtils::initMails,
    CCCommonUtils::initTrain,
    CCCommonUtils::initResource,
    CCCommonUtils::initEnemyInfo,
    nullptr,
    CCCommonUtils::initWall,
    CCCommonUtils::initActivity,
    CCCommonUtils::initQueue,
    CCCommonUtils::initArmy,
    CCCommonUtils::initBuilding,
    CCCommonUtils::initDragonBuilding,
    CCCommonUtils::initDragonsInfo,
    CCCommonUtils::initAppLibHelper,
    CCCommonUtils::initGeneral,
    CCCommonUtils::initAllianceSceice,
    CCCommonUtils::initFort,
    CCCommonUtils::initTreat,
    CCCommonUtils::initExchange,
    CCCommonUtils::initEquip,
    CCCommonUtils::initItems,
    CCCommonUtils::initScience,
    CCCommonUtils::initTalent,
    CCCommonUtils::initGCMReward,
    CCCommonUtils::initTask,
    CCCommonUtils::initServerStopTime,
    CCCommonUtils::initMixInfo,
    CCCommonUtils::initFBShare,
    doWhenInitComplete,
    getGameDataAfterInit,
    CCCommonUtils::initTestSwitches,
    CCCommonUtils::initNewPlayerReward,
    CCCommonUtils::initAssets,
    nullptr,
};
static_assert(std::size(steps) == CCCommonUtils::lastInitStep + 1);

}  // namespace

void CCCommonUtils::resetData(Dictionary*) {
    beginReading();
    for (auto* text : {&state().harvestEffectName, &state().skillEffectName, &state().inviteFriends, &state().installFriendsInfo})
        text->clear();

    resetChats();
    resetBatches();
    achievements().purgeData();

    ChatServiceVantor::resetPlayerIsInAlliance();
    ChatServiceVantor::onPlayerChanged();
    ChatServiceVantor::notifyChangeLanguage();
    // The kingdom's chat, the alliance's by its `ChatChannel`, and the older messages of rooms and conversations
    for (int channel : {0, 2, 3}) ChatServiceVantor::postChannelNoMoreData(channel, false);

    port().dailyRewards.clear();
    port().levelRewards.clear();
    throneTimer();  // counts from now on
    deviceStore().set("alliance_member_btn_status", "");
}

void CCCommonUtils::initOperation(int step, Dictionary* data) {
    if (step == 0 || step == lastInitStep) return;
    logDebug("CCCommonUtils::initOperation initType={}", step);
    bool isKnown = step > 0 && step < lastInitStep;
    if (isKnown && steps[step]) steps[step](data);
}

void CCCommonUtils::parseData(Dictionary* data) {
    resetData(data);
    takeAll(data);
}

void CCCommonUtils::refreshData(Dictionary* data) {
    Unasked unasked;
    bool wasInAlliance = player().isInAlliance(), wasAtWar = state().isCrossFight;
    int kingdom = ownKingdom(), level = player().level;
    // The player may be looking at another kingdom, or at another map than that of his city.
    int shownMap = world().mapType;
    state().keepCurrentServer = true;
    DoubtedMarches::getInstance()->addAll();  // the news of their end may be among what was lost
    world().isExplorationLoaded = false;      // and the news of some finds
    chat().expectMissedLines();
    beginReading();
    port().dailyStale = true;
    takeAll(data);
    mailService().refreshOpenConversation();
    if (WorldMapView::instance()) {
        world().enterMap(shownMap);
        refetchMap();
    }

    for (auto news : {News::workBegan, News::workTimeChanged, News::castleLevelChanged, News::buildingsChanged, News::armyCounted,
                      News::soldiersChanged, News::militiaChanged, News::vipChanged, News::belongingsChanged, News::questsChanged,
                      News::emperorRoadChanged, News::trialChanged, News::packsCame})
        post(news);
    postItemChange();
    post(News::freshState);
    if (wasInAlliance && !player().isInAlliance()) leaveLostAlliance();
    if (!wasInAlliance && player().isInAlliance()) AllianceManager::tellOfJoining();
    if (kingdom > 0 && ownKingdom() != kingdom) followCity(wasAtWar);
    if (player().level > level) postLevelsSince(level);
}
