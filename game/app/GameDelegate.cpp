#include "game/app/GameDelegate.h"

#include "engine/draw/TextureCache.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scheduler.h"
#include "engine/system/Audio.h"
#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "game/app/EarlierRecords.h"
#include "game/app/FrameStatistics.h"
#include "game/app/GameController.h"
#include "game/app/SceneContainer.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/PlayersBuild.h"
#include "game/base/Settings.h"
#include "game/channel/Analytics.h"
#include "game/channel/Attribution.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/login/DynamicResourceController.h"
#include "game/login/LogoutCommand.h"
#include "game/mail/MailOpening.h"
#include "game/models/State.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/NetController.h"
#include "game/net/SocketClient.h"
#include "game/scripts/LuaController.h"
#include "game/ui/pictures/VqUrlImageCache.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sheets/SharedSheets.h"
#include "game/ui/sound/SoundController.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

/// Tells the app's Java part that the player has been away for a minute. It has no text, so he reads nothing.
constexpr int awayNotice = 987;
constexpr int inFront = 10000;

/// Adds the folders of the city's and the battles' pictures, which are named without them.
void addSceneFolders() {
    auto roots = Files::shared().getSearchPaths();
    for (auto* folder : {"battleScene/", "battleScene/res/", "townScene/", "townScene/res/"})
        for (auto& root : roots) Files::shared().addSearchPath(root + folder);
}

void playSceneMusic() {
    if (!deviceStore().flag("isBGMusicOn", true)) return;
    if (isInScene(SceneController::Loading)) sounds().playBGMusic("land");
    if (isInCity()) sounds().playBGMusic("castle");
    if (isInWorld()) sounds().playBGMusic("field");
}

void leaveForAnotherApp() {
    if (!isInScene(SceneController::Loading)) CCDevice::pushNotice(awayNotice, 60, "");
    TextureCache::shared().removeAllUnused();  // a phone that needs room ends the largest app first
}

}  // namespace

bool GameDelegate::findsAssets() { return Files::shared().exists("local/database.local.xml"); }

void GameDelegate::applicationDidFinishLaunching() {
    EarlierRecords::bringDeviceUpToDate();
    m_searchPathsBefore = Files::shared().getSearchPaths();
    localization();
    if (auto channel = CCDevice::getPublishChannel(); !channel.empty()) state().analyticID = channel;
    scripts();
    setLayoutTextSource([](std::string_view key) { return textFor(key); });
    CCLoadSprite::loadCommonResource();
    addSceneFolders();

    // These two listen from now on: to where the player touches, and to what befalls the game.
    popups();
    theGame();
    auto* root = SceneContainer::create();
    if (!isPlayersBuild()) root->addChild(FrameStatistics::create(), inFront);
    Director::shared().runScene(root);
    scenes().gotoLoading(false);
    CCDevice::cancelNotice(awayNotice);  // a phone may have ended the last game in the background
    if (auto& token = Settings::shared().attributionToken; !token.empty()) Attribution::start(token);
}

void GameDelegate::applicationDidEnterBackground() {
    logInfo("applicationDidEnterBackground");
    EventDispatcher::shared().cancelTouches();
    Director::shared().pause();
    Audio::shared().pauseMusic();
    Audio::shared().pauseAllEffects();
    state().isPause = true;
    state().pauseTime = gameTime();
    ChatServiceVantor::isOverGame = ChatServiceVantor::isChatShowing;
    if (ChatServiceVantor::isOverGame) transport().liveOn();
    else leaveForAnotherApp();
    Analytics::getInstance()->startSession();  // it lasts while the player is away
    Attribution::onPause();
    deviceStore().flush();  // a phone may end the process from here on
}

void GameDelegate::applicationWillEnterForeground() {
    logInfo("applicationWillEnterForeground");
    CCDevice::cancelNotice(awayNotice);
    Director::shared().resume();
    Audio::shared().resumeMusic();
    Audio::shared().resumeAllEffects();
    state().isPause = false;
    state().keepCurrentServer = true;
    ChatServiceVantor::noteClosed();
    Scheduler::shared().scheduleOnce(&world(), &WorldController::doResumeForGLSource, 0);
    Analytics::getInstance()->stopSession();
    playSceneMusic();
    if (isInCity() || isInWorld()) readSharedSheets();
    Attribution::onResume();
}

bool GameDelegate::livesInBackground() const {
    return ChatServiceVantor::isOverGame && ChatServiceVantor::isChatShowing;  // what follows the chat waits for the return
}

void GameDelegate::applicationWillTerminate() {
    if (!m_searchPathsBefore) return;
    logInfo("applicationWillTerminate");
    Director::shared().resume();
    LogoutCommand::endSession();
    scenes().setRootScene(nullptr);
    scenes().screenCapture = nullptr;
    scenes().currentSceneId = SceneController::Loading;
    Director::shared().runScene(nullptr);
    CCAsyncTask::sharedTaskManager()->clear();
    NetController::purgeShared();
    SocketClient::disconnect();  // a last command may have called the server again
    LuaController::purgeData();
    DynamicResourceController::purgeData();
    MailOpening::warningShown.clear();
    VqUrlImageCache::purge();  // or the next game would wait for answers that are forgotten below
    ChatServiceVantor::noteClosed();
    Audio::shared().end();
    deviceStore().flush();
    Files::shared().setSearchPaths(*std::exchange(m_searchPathsBefore, std::nullopt));
    releaseFrameObjects();
    HttpClient::shared().forgetHandlers();  // a late answer must not reach the next game
}
