#include "game/login/LoadingScene.h"

#include "engine/draw/ColorLayer.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Scheduler.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/app/GameController.h"
#include "game/app/News.h"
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
#include "game/channel/News.h"
#include "game/channel/PluginChannel.h"
#include "game/common/Newcomer.h"
#include "game/hud/notices/LocalHintController.h"
#include "game/initdata/News.h"
#include "game/login/Gate.h"
#include "game/login/InitCommand.h"
#include "game/login/KoreaPermitPopUPView.h"
#include "game/login/LoginCommand.h"
#include "game/login/LoginNotice.h"
#include "game/login/LogoutCommand.h"
#include "game/login/News.h"
#include "game/login/WayIn.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SocketClient.h"
#include "game/purchase/PayController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Login.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/figures/QoSkeletonDataManager.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/popups/PopupViewController.h"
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
    observe(this, News::loginWanted, &LoadingScene::doLogin);
    observe(this, News::loggedIn, &LoadingScene::doResourceUpdate);
    observe(this, News::loginDataRefused, &LoadingScene::doLoginInitError);
    observe(this, News::mustLogInAgain, &LoadingScene::onRelogin);
    observe(this, News::connectingFailedAgain, &LoadingScene::onEnterFrame);
    observe(this, News::firstDataRead, &LoadingScene::stepLoading);
    observe(this, News::channelAccountCame, &LoadingScene::onChannelAccount);
    observe(this, News::playerReturned, &LoadingScene::goOnAfterPause);
}

/// Shows what the player has left, while he moves to another kingdom.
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
    addChild(picture, aboveAll);
    picture->runAction(actions::sequence({actions::delay(1), actions::fadeOut(0.5f),
                                          actions::call(this, &LoadingScene::getServerListInfo), actions::removeSelf()}));
}

/// Enters a stage, and starts or stops the scene's timers, which nothing else does. One that is still due runs on, unless the
/// player has gone back a stage.
void LoadingScene::enter(Stage stage) {
    bool hasGoneBack = stage <= std::exchange(m_stage, stage);
    auto keepRunning = [&](void (LoadingScene::*timer)(float), float interval, bool isDue) {
        if (!isDue) unschedule(timer);
        else if (hasGoneBack || !Scheduler::shared().isScheduled(this, timer)) schedule(timer, interval);
    };
    bool isAwaitingCastle = stage == Stage::LoggingIn || stage == Stage::Fetching;
    bool isBarAtRest = stage == Stage::Updating || stage > Stage::Entering;
    keepRunning(&LoadingScene::selectLogin, 0.5f, stage == Stage::Identifying);
    keepRunning(&LoadingScene::show45SecondAlert, 45, isAwaitingCastle);
    keepRunning(&LoadingScene::doLoginInit, 5, stage == Stage::Fetching);
    keepRunning(&LoadingScene::loadingAni, 0, !isBarAtRest);
    if (stage == Stage::Opening) scheduleOnce(&LoadingScene::selectLogin, 0);
    if (stage == Stage::Leaving) scheduleOnce(&LoadingScene::gotoMainScene, 0);
}

void LoadingScene::onEnter() {
    remember("day_load_count", deviceStore().integer("day_load_count") + 1);
    if (isChangingKingdom()) post(News::loginWanted);
}

void LoadingScene::onExit() {
    scenes().screenCapture = nullptr;
    transport().cancelForTarget(this);
    QoSkeletonDataManager::purge();
}

// The way to the gate

void LoadingScene::getServerListInfo() {
    sounds().playBGMusic("land");
    auto size = windowSize();
    auto* background = CCLoadSprite::createSprite("new_logo_di.jpg");
    background->setAnchorPoint({0, 1});
    background->setPosition(0, size.height);
    float height = background->getContentSize().height;
    if (size.height > height * 0.9f) background->setScaleY(size.height / height);
    addChild(background);
    if (auto* logo = CCCommonUtils::createNode(state().cityStyle == 1 ? "logo_new_haiwai.csb" : "logo_new.csb")) addChild(logo);
    selectLogin(0);
}

bool LoadingScene::waitingForLogin() { return state().needLogin() && !state().isPlatForm(); }

bool LoadingScene::showServiceTerms() {
    auto& channel = state().analyticID;
    return (channel == "nstore" || channel == "tstore") && deviceStore().text("service_terms_check").empty();
}

/// Opens the gate as soon as the channel knows the player and he has agreed to its terms.
void LoadingScene::selectLogin(float) {
    bool areTermsDue = showServiceTerms();
    if (areTermsDue || waitingForLogin()) {
        if (m_stage == Stage::Identifying) return;
        logInfo("select login wait");
        enter(Stage::Identifying);
        if (areTermsDue) {
            popups().addPopupView(
                KoreaPermitPopUPView::create("", AppLibHelper::getServiceTerms(1), AppLibHelper::getServiceTerms(2)), false,
                true);
        }
        return;
    }
    showSelGate();
}

void LoadingScene::showSelGate() {
    if (!m_logoRoot) makeGate();
    if (!m_logoRoot) return;
    m_loadingPanel->setVisible(false);
    enter(Stage::Choosing);
    m_accountId = state().platformUID;
    m_gate->open();
}

void LoadingScene::makeGate() {
    m_logoRoot = CCCommonUtils::createNode("logo_ui_haiwai.csb");
    if (!m_logoRoot) return;
    addChild(m_logoRoot);
    m_loadingPanel = m_logoRoot->findNode("Node_1");
    m_progressLabel = m_logoRoot->find<Label>("progress");
    m_tipLabel = m_logoRoot->find<Label>("tip");
    m_progressBar = m_logoRoot->find<ProgressBar>("logo_jindutiao");
    if (auto* version = m_logoRoot->find<Label>("Text_3")) version->setString(state().version);
    m_gate = Gate::create(m_logoRoot->findNode("Node_2"));
    addChild(m_gate);
}

/// A channel may tell who the player is when the gate is open already: it opens anew, for the list of kingdoms was another's. By
/// the next frame the app has told all that it knows of him.
void LoadingScene::onChannelAccount() {
    if (m_stage != Stage::Choosing || m_accountId == state().platformUID) return;
    m_gate->cancelServerList();
    enter(Stage::Opening);
}

// The log-in

void LoadingScene::doLogin() {
    enter(Stage::LoggingIn);
    showLoading();
    sendCmdLogin();
    advanceTo(50);
}

/// Sends the log-in, each try over a line of its own: that of an earlier one may be dead, or bring its answer after all.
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

/// Logs in anew after a pause, if need be: a log-in that was under way may have died while the player was away, and nobody tells
/// him.
void LoadingScene::goOnAfterPause(bool isLineInDoubt) {
    bool isLoggingIn = m_stage == Stage::LoggingIn || m_stage == Stage::Fetching;
    if (!isLoggingIn) return;
    bool goesOn = isAnswerAwaited() ? !isLineInDoubt : WayIn::openQuestion() != nullptr;  // a failure leaves a question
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
    if (!isAway && !WayIn::openQuestion() && transport().checkNetWork("login 1")) askToTryAgain(Text::connectionWasLost);
}

/// Asks whether to try again. The game goes on behind the question, which closes when the castle is here. Who doesn't want to
/// wait may choose another kingdom: the server of this one may be down for long.
void LoadingScene::askToTryAgain(std::string_view reason) {
    auto* dialog = WayIn::ask(textFor(reason), Callback::create(this, &LoadingScene::tryAgain), textFor(Text::tryAgain));
    if (!dialog) return;
    dialog->showCancelButton();
    dialog->setNoButtonTitle(textFor(Text::chooseYourKingdom));
    dialog->setNoCallback(Callback::create(nullptr, [](Object*) { LogoutCommand::leadToGate(); }));
}

/// Logs in anew, unless the answer may be on its way, as on a slow line: hanging up would make the player wait for all of it
/// again. A dead line is made anew by the transport.
void LoadingScene::tryAgain() {
    if (!isAnswerAwaited()) doLogin();
}

/// Goes on to the log-in data: the server has let the player in. It does so, too, when only the line is made anew, wherever the
/// player is by then.
void LoadingScene::doResourceUpdate() {
    if (m_stage == Stage::LoggingIn) enter(Stage::Fetching);
    advanceTo(70);
}

/// Asks the player what to do: the log-in lasts so long that something must be wrong.
void LoadingScene::show45SecondAlert(float) { askToTryAgain(Text::askToReloadCity); }

/// Asks for the log-in data until they come, but less and less often: a crowded server sends all of them for each request.
void LoadingScene::doLoginInit(float secondsWaited) {
    constexpr float longestPause = 20;
    if (state().isInitFinish || state().isInitRunning) return;
    (new InitCommand)->sendAndRelease();
    schedule(&LoadingScene::doLoginInit, std::min(2 * secondsWaited, longestPause));
}

/// Tells the player that the server could not put the log-in data together: only another log-in can help.
void LoadingScene::doLoginInitError() {
    if (m_stage == Stage::Fetching) enter(Stage::LoggingIn);
    WayIn::tellFailure(Text::cityCouldNotLoad);
}

void LoadingScene::onRelogin() { selectLogin(0); }

void LoadingScene::onEnterFrame() { WayIn::tellFailure(Text::stillLookingForServer); }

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
        auto* dialog = WayIn::ask(offer, update, textFor(Text::confirm));
        if (!dialog) return;
        dialog->showCancelButton();
        dialog->setNoCallback(Callback::create(this, &LoadingScene::offerUpdate));
        dialog->setCloseCallback(dialog->getNoCallback());
    } else if (state().updateType == AppUpdate::Required) {
        enter(Stage::Updating);
        WayIn::ask(offer, update, textFor(Text::confirm), true);
    } else {
        logInfo("stepLoading::gotoMainScene");
        enter(Stage::Entering);
    }
}

/// Goes on with the app that the player has, though there is a newer one.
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

/// Shows the bar, from its beginning, to whoever has come in by the gate.
void LoadingScene::showLoading() {
    if (!m_loadingPanel || m_loadingPanel->isVisible()) return;
    m_loadingPanel->setVisible(true);
    m_remainPercent = 100;
    showProgress(0);
    setLoadingTips();
}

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
    roleConfig().initSoldierConfig();  // of the soldiers that the log-in data have brought so far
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
    m_notice = LoginNotice::create(isClosed ? state().serverListNotice : state().loginNotice,
                                   textFor(isClosed ? Text::quitGame : Text::enterGame), next);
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

/// Ends the story. Only now does it count as told: who leaves the game in its middle sees it again.
void LoadingScene::endOpenAnimation() {
    remember(openingKey(), false);
    if (m_openAniNode) m_openAniNode->removeFromParent();
    enter(Stage::Leaving);
}

void LoadingScene::gotoMainScene(float) {
    showProgress(100);
    if (m_gate && m_gate->leadsToFirstLord()) AppLibHelper::sendAdjustTrack(Settings::shared().newCharacterEvent);
    if (isNewcomer()) AdTracking::getInstance()->onRegister(state().platformUID);
    Crash::getInstance()->setUserIdentifier(player().name);
    Analytics::getInstance()->setAccount();
    localHints();  // from now on they come by themselves
    theGame().trackVisit();

    GameConfig::getInstance()->loadConfig();
    scenes().addGUI();
    sounds().playBGMusic("land");
    if (isChangingKingdom()) return scenes().gotoScene(SceneController::World);
    bool isGuided = rowFor("game_guide")->integer("on") != 0 && city().getVillageNum() == 0;
    if (isGuided) GuideController::share()->clearGuideData();
    scenes().gotoScene(isGuided ? SceneController::World : SceneController::City);
}
