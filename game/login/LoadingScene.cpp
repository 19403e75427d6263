#include "game/login/LoadingScene.h"

#include "engine/draw/ColorLayer.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Scheduler.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/app/GameController.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayersBuild.h"
#include "game/base/Settings.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/base/WindowSize.h"
#include "game/battle/RoleConfig.h"
#include "game/buildings/FunBuildController.h"
#include "game/castle/GameConfig.h"
#include "game/channel/AdTracking.h"
#include "game/channel/Analytics.h"
#include "game/channel/AppLibHelper.h"
#include "game/channel/Crash.h"
#include "game/channel/PluginChannel.h"
#include "game/common/Newcomer.h"
#include "game/hud/notices/LocalHintController.h"
#include "game/login/InitCommand.h"
#include "game/login/LoginCommand.h"
#include "game/login/LoginNotice.h"
#include "game/login/LogoutCommand.h"
#include "game/login/ServerListView.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SocketClient.h"
#include "game/purchase/PayController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Login.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/figures/QoSkeletonDataManager.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundController.h"

using namespace engine;

namespace {

constexpr int inFront = 10;
constexpr int aboveAll = 999999;
constexpr int openingFrames = 2395;

std::string openingKey() { return player().uid + "firstInGame"; }

/// The store that has the newer version.
std::string storeName() { return GlobalData::isGoogle() ? "GOOGLE" : state().analyticID; }

/// What the player has to answer first, if anything.
YesNoDialog* openQuestion() { return dynamic_cast<YesNoDialog*>(popups().getCurrentPopupView()); }

/// The player comes from one kingdom's server and goes to another's, which the transport knows already.
bool isChangingKingdom() { return scenes().screenCapture != nullptr; }

}  // namespace

LoadingScene::LoadingScene() {
    transport().setIsLogout(true);  // until the player has chosen: what Java asks for meanwhile must not log the last lord in
    observeNews();
    ParticleController::initParticle();
    theGame().setLoadingLog("", "");
    state().version = CCDevice::getVersionName();
    if (auto& capture = scenes().screenCapture) showLastScene(capture);
    else if (!isPlayersBuild()) getServerListInfo();
    else showPartner();
}

void LoadingScene::observeNews() {
    observe(this, "MFBLoginSucess", &LoadingScene::FacebookCallback);
    observe(this, "MFBLoginFail", &LoadingScene::FacebookCallback);
    observe(this, "msg_server_refresh", &LoadingScene::serverSelect);
    observe(this, "msg_character_refresh", [this](const std::string& gameUid) { m_serverList.prefer(gameUid); });
    observe(this, "GameStart", &LoadingScene::doLogin);
    observe(this, "LoginSucess", &LoadingScene::doResourceUpdate);
    observe(this, "LoginInitError", &LoadingScene::doLoginInitError);
    observe(this, "msg_onRelogin", &LoadingScene::onRelogin);
    observe(this, "msg_show_loadings_fqa", &LoadingScene::onEnterFrame);
    observe(this, "InitFinish", &LoadingScene::stepLoading);
    observe(this, "msg_platformUID", &LoadingScene::onChannelAccount);
    observe(this, "msg_player_is_back", &LoadingScene::goOnAfterPause);
}

/// The player moves to another kingdom: he goes on seeing what he has left.
void LoadingScene::showLastScene(Node* capture) {
    auto [width, height] = windowSize();
    capture->setPosition(width / 2, height / 2);
    addChild(capture);
    addChild(ColorLayer::create({0, 0, 0, 100}));
}

void LoadingScene::showPartner() {
    auto [width, height] = windowSize();
    auto* picture = CCLoadSprite::createSprite("loadingScene/partner.png");
    auto size = picture->getContentSize();
    picture->setPosition(width / 2, height / 2);
    picture->setScale(width / size.width, height / size.height);
    addChild(picture, 9999);
    picture->runAction(actions::sequence({actions::delay(1), actions::fadeOut(0.5f),
                                          actions::call(this, &LoadingScene::getServerListInfo), actions::removeSelf()}));
}

/// Nothing else starts or stops the scene's timers. One that is still due runs on, unless the player has gone back a stage.
void LoadingScene::enter(Stage stage) {
    bool hasGoneBack = stage <= std::exchange(m_stage, stage);
    auto keepRunning = [&](void (LoadingScene::*timer)(float), float interval, bool isDue) {
        if (!isDue) unschedule(timer);
        else if (hasGoneBack || !Scheduler::shared().isScheduled(this, timer)) schedule(timer, interval);
    };
    bool isAwaitingCastle = stage == Stage::LoggingIn || stage == Stage::Fetching;
    bool isBarAtRest = stage == Stage::Updating || stage > Stage::Entering;
    keepRunning(&LoadingScene::selectLogin, 0.5f, stage == Stage::Identifying);
    keepRunning(&LoadingScene::resendGetServerList, secondsForServerList, stage == Stage::Listing);
    keepRunning(&LoadingScene::show45SecondAlert, 45, isAwaitingCastle);
    keepRunning(&LoadingScene::doLoginInit, 5, stage == Stage::Fetching);
    keepRunning(&LoadingScene::loadingAni, 0, !isBarAtRest);
    if (stage == Stage::Opening) scheduleOnce(&LoadingScene::selectLogin, 0);
    if (stage == Stage::Leaving) scheduleOnce(&LoadingScene::gotoMainScene, 0);
    showWheel(stage == Stage::Listing);
}

/// The wheel turns over the way in, which leads nowhere before the list is there.
void LoadingScene::showWheel(bool show) {
    if (show == bool(m_wheel)) return;
    if (show) m_wheel = WaitInterface::showOver(m_gatePanel->findNode("Button_1"));
    else std::exchange(m_wheel, nullptr)->remove();
}

void LoadingScene::onEnter() {
    remember("day_load_count", deviceStore().integer("day_load_count") + 1);
    if (isChangingKingdom()) post("GameStart");
}

void LoadingScene::onExit() {
    scenes().screenCapture = nullptr;
    transport().cancelForTarget(this);
    HttpClient::shared().cancel(m_serverListRequest);
    QoSkeletonDataManager::purge();
}

// The log-in

void LoadingScene::doLogin() {
    HttpClient::shared().cancel(m_serverListRequest);
    enter(Stage::LoggingIn);
    sendCmdLogin();
    advanceTo(50);
}

/// Each try has a line of its own: that of an earlier one may be dead, or bring its answer after all.
void LoadingScene::sendCmdLogin() {
    state().isManualLogin = true;
    transport().cancelForTarget(this);  // an earlier try is no failure
    transport().disconnect();
    transport().clearRequestQueue();
    transport().setIsLogout(false);
    auto* login = new LoginCommand;
    login->setDefaultUserName();
    login->setFailCallback(Callback::create(this, &LoadingScene::onConnectionLost));
    login->sendAndRelease();
}

/// A log-in that was under way may have died while the player was away, and nobody tells him.
void LoadingScene::goOnAfterPause(bool isLineInDoubt) {
    bool isLoggingIn = m_stage == Stage::LoggingIn || m_stage == Stage::Fetching;
    if (!isLoggingIn) return refreshServerList();
    bool goesOn = isAnswerAwaited() ? !isLineInDoubt : openQuestion() != nullptr;  // a failure leaves a question
    if (goesOn || !LogoutCommand::isAtGate()) return;
    if (SocketClient::isNetWorkOK()) doLogin();
    else transport().checkNetWork("login 1");  // asks the player what to do
}

/// Whether a line is being made, or the server has still something to say that leads in.
bool LoadingScene::isAnswerAwaited() const {
    constexpr int64_t untilDataAreAskedFor = 10;
    bool isBeingLetIn = transport().isOpen("login") || transport().isOpen("login.init");
    bool isJustIn = m_stage == Stage::Fetching && transport().secondsSinceAnswer() < untilDataAreAskedFor;
    return transport().isConnecting() || (transport().isConnected() && (isBeingLetIn || isJustIn));
}

void LoadingScene::onConnectionLost(NetResult* result) {
    if (result->getErrorCode() == NetResult::LoginRefused) return;
    bool isAway = state().pauseTime != 0;  // `pauseTime` still stands when he has just returned, and the log-in may begin anew
    if (!isAway && !openQuestion() && transport().checkNetWork("login 1")) askToTryAgain(Text::connectionWasLost);
}

/// The game goes on behind the question, which closes when the castle is here. Who doesn't want to wait may choose another
/// kingdom: the server of this one may be down for long.
void LoadingScene::askToTryAgain(std::string_view reason) {
    auto* dialog = ask(textFor(reason), Callback::create(this, &LoadingScene::tryAgain), textFor(Text::tryAgain));
    if (!dialog) return;
    dialog->showCancelButton();
    dialog->setNoButtonTitle(textFor(Text::chooseYourKingdom));
    dialog->setNoCallback(Callback::create(nullptr, [](Object*) { LogoutCommand::leadToGate(); }));
}

/// On a slow line the answer may be on its way: hanging up would make the player wait for all of it again. A dead line is made
/// anew by the transport.
void LoadingScene::tryAgain() {
    if (!isAnswerAwaited()) doLogin();
}

/// The server has let the player in. It does so, too, when only the line is made anew, wherever the player is by then.
void LoadingScene::doResourceUpdate() {
    if (m_stage == Stage::LoggingIn) enter(Stage::Fetching);
    advanceTo(70);
}

/// The log-in lasts so long that something must be wrong.
void LoadingScene::show45SecondAlert(float) { askToTryAgain(Text::askToReloadCity); }

/// Asks for the log-in data until they come, but less and less often: a crowded server sends all of them for each request.
void LoadingScene::doLoginInit(float secondsWaited) {
    constexpr float longestPause = 20;
    if (state().isInitFinish || state().isInitRunning) return;
    (new InitCommand)->sendAndRelease();
    schedule(&LoadingScene::doLoginInit, std::min(2 * secondsWaited, longestPause));
}

/// The server could not put the log-in data together: only another log-in can help.
void LoadingScene::doLoginInitError() {
    if (m_stage == Stage::Fetching) enter(Stage::LoggingIn);
    tellFailure(Text::cityCouldNotLoad);
}

void LoadingScene::onRelogin() { selectLogin(0); }

void LoadingScene::onEnterFrame() { tellFailure(Text::stillLookingForServer); }

/// Asks every question of this scene. Returns null while the player has another one to answer: he is not asked a second.
YesNoDialog* LoadingScene::ask(std::string_view question, Callback* onAnswer, std::string_view answer, bool alsoOnClose) {
    return openQuestion() ? nullptr : YesNoDialog::showVariableTitle(question, onAnswer, answer, alsoOnClose);
}

void LoadingScene::tellFailure(std::string_view text) {
    ask(textFor(text), Callback::create(this, &LoadingScene::onGoToHelpShift), textFor(Text::getSupport));
}

void LoadingScene::onGoToHelpShift() { CCCommonUtils::showHelpShiftFAQ(HelpTopic::LogIn); }

// The log-in data are there: is this app new enough for them?

void LoadingScene::stepLoading() {
    if (player().level <= 0) {
        logError("The log-in data have no level of the player's: nobody can enter the city with them");
        return doLoginInitError();
    }
    popups().removeAllPopupView();  // the question whether to try again is settled
    state().language = CCDevice::getLanguage();
    auto offer = textFor(state().updateApk.empty() ? Text::newVersionInStore : Text::askToFetchUpdate, storeName());
    auto* update = Callback::create(this, &LoadingScene::forceUpdate);
    if (state().updateType == AppUpdate::Offered) {
        enter(Stage::Updating);
        auto* dialog = ask(offer, update, textFor(Text::confirm));
        if (!dialog) return;
        dialog->showCancelButton();
        dialog->setNoCallback(Callback::create(this, &LoadingScene::offerUpdate));
        dialog->setCloseCallback(dialog->getNoCallback());
    } else if (state().updateType == AppUpdate::Required) {
        enter(Stage::Updating);
        ask(offer, update, textFor(Text::confirm), true);
    } else {
        logInfo("stepLoading::gotoMainScene");
        enter(Stage::Entering);
    }
}

/// There is a newer app, but the player goes on with the one that he has.
void LoadingScene::offerUpdate() {
    state().updateType = AppUpdate::None;
    stepLoading();
}

void LoadingScene::forceUpdate() {
    if (state().updateUrl.empty() && state().updateApk.empty()) return theGame().quitGame();
    theGame().updateVersion();
    // Whoever still has the old app then is asked again.
    if (state().updateApk.empty()) stepLoading();
    else theGame().showDownLoadInterface(Callback::create(this, &LoadingScene::stepLoading));
}

// The bar climbs one percent a frame and waits where something is still to come.

void LoadingScene::advanceTo(float percent) { m_remainPercent = std::min(m_remainPercent, 100 - percent); }

/// Gives advice that suits how far the player's castle is.
void LoadingScene::setLoadingTips() {
    if (!m_tipLabel) return;
    int level = std::max(1, deviceStore().integer("fun_build_main_level"));
    for (auto& [id, entry] : *groupFor("loadingTips")) {
        auto* item = static_cast<Dictionary*>(entry.get());
        auto [lowest, highest] = fieldsIn<int, int>(item->text("level_range"), ";").value_or(std::tuple(0, 0));
        if (level < lowest || level > highest) continue;
        auto tips = CCCommonUtils::split(item->text("description"), ";");
        return m_tipLabel->setString(textFor(tips[size_t(state().getRand(0, int(tips.size())))]));
    }
}

void LoadingScene::loadingAni(float) {
    bool isIdentifying = m_stage == Stage::Identifying;
    if (isIdentifying && PluginChannel::getInstance()->userActionCode() == UserAction::LoginSuccess) return selectLogin(0);
    bool isBarWanted = m_loadingPanel ? m_loadingPanel->isVisible() : isChangingKingdom();
    if (!isBarWanted) return;
    roleConfig().initSoldierConfig();
    if (m_remainPercent < 1 && state().isInitFinish && player().level > 0 && state().updateType == AppUpdate::None) {
        enter(Stage::Greeting);
        return addNotic();
    }
    showProgress(std::min(101 - m_remainPercent, 100.f));
    float least = isIdentifying ? 90 : state().isInitFinish ? 0 : 10;
    m_remainPercent = std::max(m_remainPercent - 1, least);
}

void LoadingScene::showProgress(float percent) {
    if (m_progressLabel) m_progressLabel->setString(fmt::format("{:.0f}%", percent));
    if (m_progressBar) m_progressBar->setPercent(percent);
}

void LoadingScene::addNotic() {
    if (m_notice) return;
    payments().checkPurchaseAgain();
    bool isClosed = !state().serverListNotice.empty();
    if (!isClosed && state().loginNotice.empty()) return showOpenAnimation();
    auto* next = isClosed ? Callback::create(&theGame(), &GameController::quitGame)
                          : Callback::create(this, &LoadingScene::showOpenAnimation);
    showNotice(isClosed ? state().serverListNotice : state().loginNotice, textFor(isClosed ? Text::quitGame : Text::enterGame),
               next);
}

void LoadingScene::showNotice(std::string_view notice, std::string_view button, Callback* onNext) {
    m_notice = LoginNotice::create(notice, button, onNext);
    addChild(m_notice, inFront);
}

/// Tells a new player, once, how he came to his castle.
void LoadingScene::showOpenAnimation() {
    if (!isNewcomer() || !deviceStore().flag(openingKey(), true)) return enter(Stage::Leaving);

    m_storySheets.emplace({Sheet::newUI(10), Sheet::newUI(11)});
    m_openAniMask = ColorLayer::create({0, 0, 0, 255});
    addChild(m_openAniMask, aboveAll);
    auto story = loadLayout("animation_3.csb");
    if (!story) return endOpenAnimation();
    m_openAniNode = story.root;
    addChild(m_openAniNode, aboveAll);
    if (auto* skip = m_openAniNode->find<ControlButton>("Button_1")) {
        EventDispatcher::shared().addKeyListener(m_openAniNode, [skip](Key key) {
            if (key == Key::Back) skip->press();
            return key == Key::Back;
        });
        skip->addHandler(ControlEvent::TouchUpInside, this, [this](Object*, ControlEvent) {
            m_openAniMask->removeFromParent();
            endOpenAnimation();
        });
    }
    story.animation->setCompletion(this, &LoadingScene::endOpenAnimation);
    story.animation->playFrames(0, openingFrames);
    sounds().playBGMusic("kaichangdonghua");
}

/// Only now the story counts as told: who leaves the game in its middle sees it again.
void LoadingScene::endOpenAnimation() {
    remember(openingKey(), false);
    if (m_openAniNode) m_openAniNode->removeFromParent();
    enter(Stage::Leaving);
}

void LoadingScene::gotoMainScene(float) {
    showProgress(100);
    if (m_serverList.find(m_serverId) && m_serverList.characters.empty())
        AppLibHelper::sendAdjustTrack(Settings::shared().newCharacterEvent);
    if (isNewcomer()) AdTracking::getInstance()->onRegister(state().platformUID);
    Crash::getInstance()->setUserIdentifier(player().name);
    Analytics::getInstance()->setAccount();
    localHints();
    theGame().trackVisit();

    GameConfig::getInstance()->loadConfig();
    scenes().addGUI();
    sounds().playBGMusic("land");
    if (isChangingKingdom()) return scenes().gotoScene(SceneController::World);
    bool isGuided = rowFor("game_guide")->integer("on") != 0 && city().getVillageNum() == 0;
    if (isGuided) GuideController::share()->clearGuideData();
    scenes().gotoScene(isGuided ? SceneController::World : SceneController::City);
}
