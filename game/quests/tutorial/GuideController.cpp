#include "game/quests/tutorial/GuideController.h"

#include "engine/system/Clock.h"
#include "game/app/GameController.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/Settings.h"
#include "game/buildings/FunBuildController.h"
#include "game/channel/Analytics.h"
#include "game/channel/AppLibHelper.h"
#include "game/common/Newcomer.h"
#include "game/common/Switches.h"
#include "game/legacy/ImperialScene.h"
#include "game/lord/UserUpgradeView.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/quests/DailyActiveInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuidePointer.h"
#include "game/quests/tutorial/GuideStep.h"
#include "game/quests/tutorial/GuideTargets.h"
#include "game/quests/tutorial/GuideView.h"
#include "game/quests/tutorial/NamedSteps.h"
#include "game/troops/ArmyController.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/model/WorldMarches.h"
#include "game/world/navigation/MinimapView.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr auto savedStepName = "guideStep", castleGrownKey = "guide_maincity_lv_up";
constexpr float tickSeconds = 0.1f;
constexpr float longestLock = 5, longestCartoon = 10, marchesSeconds = 15, cameraSeconds = 1, longestDeparture = 5;

template <int position>
bool hasSoldiers() {
    return army().getTotalFreeByPosition(position) > 0;
}

bool isOffMap() { return !isInScene(SceneController::World); }

/// Whether the player has no village, and has not asked the server for one.
bool lacksVillage() { return GlobalData::getVillageCurrentNum() == 0 && city().getBuildNumByType(BuildingType::Village) == 0; }

/// Whether the player is led back to found a village, as only a newcomer is. Others know how to go on without one, and may have
/// to earn its price first.
bool needsVillage() { return isNewcomer() && lacksVillage(); }

bool hasBarracks() { return city().getMaxLvByType(BuildingType::Barracks) > 0; }

/// Whether no army has left for the first monster, which is still to be beaten.
bool isHuntToCome() {
    constexpr auto firstMonsterQuest = "2102201";
    auto* quest = findObjectIn(quests().currentQuests, firstMonsterQuest);
    bool isUnderWay = std::ranges::any_of(world().marches, [](auto& entry) { return entry.second.isOwn(); });
    return quest && quest->state == QuestState::Open && !isUnderWay;
}

bool isFirstChestShut() {
    auto& chests = dailyTasks().boxInfoMap;
    return !chests.empty() && chests.begin()->second.state != DailyActiveBoxInfo::Ready;
}

/// Passes over what the player has done already, or is not in the place to do. When the server has refused his village, the
/// tutorial ends there; a newcomer is led back to found it. What one detour leads to, a later one may pass over, too.
std::string detourFor(std::string next) {
    static constexpr struct {
        const char *from, *to;
        bool (*applies)();
    } detours[] = {
        {Step::FirstVillage, "", lacksVillage},
        {Step::Story, "", lacksVillage},
        {"", Step::Meadow, needsVillage},
        {Step::ChooseInfantry, Step::ChooseCavalry, hasSoldiers<1>},
        {Step::TrainInfantry, Step::ChooseCavalry, hasSoldiers<1>},
        {Step::ChooseCavalry, Step::ChooseArchers, hasSoldiers<2>},
        {Step::TrainCavalry, Step::ChooseArchers, hasSoldiers<2>},
        {Step::ChooseArchers, Step::LeaveBarracks, hasSoldiers<3>},
        {Step::TrainArchers, Step::LeaveBarracks, hasSoldiers<3>},
        {Step::DailyChest, Step::DailyTask, isFirstChestShut},
        {Step::Meadow, Step::WayToMeadow, isOffMap},
        {Step::LookForVillage, Step::WayToVillage, isOffMap},
        {Step::TapVillage, Step::WayBackToVillage, isOffMap},
    };
    for (auto& detour : detours)
        if (next == detour.from && detour.applies()) next = detour.to;
    return next;
}

std::string successorOf(const std::string& id) {
    auto next = GuideStep(id).next;
    if (id == Step::BeforeHunt && !CCCommonUtils::isTestPlatformAndServer("guide_3")) next = Step::Hunt;
    return detourFor(next);
}

/// Where a player goes on who has left at a saved step. What he has done since is not asked for again, nor spoken of as news.
std::string resumptionOf(const std::string& saved) {
    if (isAmong(saved, {Step::Story, Step::Barracks}) && hasBarracks()) return Step::Training;
    if (saved == Step::Training && !hasBarracks()) return Step::Barracks;
    if (saved == Step::Army && hasSoldiers<1>() && hasSoldiers<2>() && hasSoldiers<3>()) return Step::ArmyStands;
    if (saved == Step::Departure) return isHuntToCome() ? Step::Hunt : Step::ArmyAway;
    return saved == Step::Welcome ? "" : saved;
}

/// Whether the quests or the daily tasks have no reward to claim.
bool isAnyRewardMissing() { return quests().getCompleteQuestNum() == 0 || dailyTasks().getRewardNum() == 0; }

}  // namespace

GuideController* GuideController::share() { return PlayerObjects::get<GuideController>(); }

GuideController::GuideController() {
    observe(this, News::guidePointUsed, &GuideController::checkUserAction);
    observe(this, News::freshState, &GuideController::followFreshData);
    observe(this, News::plotEnded, [this] {
        if (isInTutorial()) next();
    });
}

GuideController::~GuideController() {
    if (m_gView) m_gView->removeFromParent();
}

std::string GuideController::getCurGuideStep() const {
    auto number = GuideStep(m_curGuideId).number;
    return m_curGuideId + "+" + (number.empty() ? lastStep : number);
}

bool GuideController::hasGuide() const { return m_pointer && m_pointer->getTarget(); }

int GuideController::getWillBuildItemId() const {
    GuideStep step(getCurGuideID());
    auto nextArea = GuideStep(step.next).area;
    bool opensList = step.area.prefix() == "MC" || step.area.piece(2) == "upgradeBtn";
    return opensList && nextArea.prefix() == "LI" ? nextArea.number() : 0;
}

// From step to step

bool GuideController::start() {
    if (std::exchange(m_started, true)) return true;
    Scheduler::shared().schedule(this, &GuideController::onEnterFrame, tickSeconds);
    m_curGuideId.clear();
    m_watch = {};
    m_isLetGo = false;
    if (isNewcomer() && deviceStore().text(keyOfPlayer(savedStepName)).empty()) clearGuideData();
    repeatBrokenLesson();
    recallWaitingLessons();
    setGuide(firstStep());
    return m_curGuideId.empty();
}

std::string GuideController::keyOfPlayer(std::string_view name) { return player().uid + std::string(name); }

std::string GuideController::firstStep() const {
    auto saved = deviceStore().text(keyOfPlayer(savedStepName));
    if (GlobalData::getVillageCurrentNum() == 0) return Step::Welcome;
    if (isNewcomer() && saved.empty()) return hasBarracks() ? "" : Step::Story;
    return resumptionOf(saved);
}

void GuideController::setGuide(const std::string& stepId) {
    if (stepId == m_curGuideId && !stepId.empty()) return;
    if (stepId == Step::CallMonster) (new WorldFlushMonsterCommand)->sendAndRelease();
    bool isLearnt = stepId == Step::Farewell && isInTutorial();  // whoever comes back to the farewell has been counted
    if (isLearnt) AppLibHelper::sendAdjustTrack(Settings::shared().tutorialEvent);
    m_curGuideId = stepId;
    GuideStep step(stepId);
    if (!step.number.empty()) lastStep = step.number;
    if (step.mark || stepId.empty()) m_watch.beginChapter();
    if (step.mark) m_isLetGo = false;
    if (step.mark || (stepId.empty() && !m_isLetGo)) saveCurrentStepToLocal();
    theGame().removeWaitInterface();
    dropStep();
    if (!m_curGuideId.empty()) {
        postponeLevelUp();
        return doGuide();
    }
    endLesson();
    popups().pushPop(std::exchange(m_levelUpPop, nullptr), true);
    post(News::guideEnded);
}

void GuideController::willGuide(const std::string& stepId) {
    if (!m_started || stepId.empty()) return;
    m_pendingGuideId = stepId;
    if (isPlayerFree()) setGuide(std::exchange(m_pendingGuideId, {}));
}

void GuideController::next(float) {
    auto nextId = successorOf(m_curGuideId);
    if (m_curGuideId == Step::Rewards && isAnyRewardMissing())
        m_curGuideId.clear();  // the step may be its own successor, and `setGuide` begins no step twice
    setGuide(nextId);
}

void GuideController::saveCurrentStepToLocal() const {
    deviceStore().set(keyOfPlayer(savedStepName), m_curGuideId);
    if (m_curGuideId == Step::CastleGrown) deviceStore().set(castleGrownKey, std::string());
    deviceStore().flush();
}

void GuideController::clearGuideData() {
    for (auto& key : {std::string(castleGrownKey), keyOfPlayer(savedStepName), std::string("Guide_Fake")})
        deviceStore().set(key, "");
    m_waitingLessons.clear();
    keepWaitingLessons();
}

/// Drops the step. Nothing of it may reach into the next: no timer, and no hold on the world map.
void GuideController::dropStep() {
    for (auto timer : {&GuideController::next, &GuideController::endLag, &GuideController::clearLock})
        Scheduler::shared().unschedule(this, timer);
    if (auto pointer = std::exchange(m_pointer, nullptr)) pointer->stop();
    auto view = std::exchange(m_gView, nullptr);
    m_isInterrupted = view && view->isAside();
    if (view) view->removeFromParent();
    auto isPast = [now = Clock::shared().frameTime()](auto& request) { return request.sentAt < now; };
    std::erase_if(m_requests, isPast);  // what the player has just sent ends this step, and is answered in the next
    m_isDoubtOld = transport().isInDoubt();
    m_isTimeUp = false;
}

void GuideController::addLevelUpPop(UserUpgradeView* view) { m_levelUpPop = view; }
void GuideController::removeLevelUpPop() { m_levelUpPop = nullptr; }

/// Puts the news of a new level off for a step: they are told again at the end.
void GuideController::postponeLevelUp() {
    CCSafeObject<UserUpgradeView> news = dynamic_cast<UserUpgradeView*>(popups().getCurrentPopupView());
    if (news) news->postpone();
}

// Showing a step

void GuideController::doGuide() {
    if (!isInTutorial()) return;
    GuideStep step(m_curGuideId);
    if (step.isOvertaken()) return setGuide(step.then);
    Analytics::getInstance()->doGuide(getCurGuideStep());
    if (auto* map = WorldMapView::instance(); map && m_curGuideId == Step::OwnCity) map->goHome();
    if (m_curGuideId == Step::Welcome) openFullView(MinimapView::create(player().selfServerId));

    createGuideView();
    if (!step.lag.empty()) {
        m_gView->setModelLayerOpacity(0);
        after(float(numberOf(step.lag)), &GuideController::endLag);
    }
    m_gView->doPlot(step.plot, true);
    if (!step.explanation.empty()) m_gView->doPlot1(step.explanation);
    else if (step.lag.empty() && step.plot.empty()) lockFor(longestLock);
    playCartoon(step.cartoon);

    m_watch.beginStep(m_curGuideId, !step.area.whole.empty());
    if (step.area.whole.empty()) return;
    auto pointer = m_pointer = make<GuidePointer>(step, m_gView.get());
    pointer->start();  // comes last, for a view that is asked for its button may end the step
}

void GuideController::createGuideView() {
    m_gView = GuideView::create(m_isInterrupted);
    scenes().getCurrentLayerByLevel(SceneController::TutorialLevel)->addChild(m_gView);
}

/// Plays what a step shows without words: "songbing1" sends armies out, "fengshou1" is the harvest in the city.
void GuideController::playCartoon(const std::string& cue) {
    if (cue == "begin1" || cue == "begin2") {
        lockFor(longestCartoon);
        post(cue == "begin1" ? News::firstCartoonBegan : News::secondCartoonBegan);
    } else if (cue == "songbing1") {
        world().addGuideData();
        m_gView->setModelLayerOpacity(0);
        after(marchesSeconds, &GuideController::next);
    } else if (cue == "fengshou1" && ImperialScene::current()) {
        m_gView->setModelLayerOpacity(0);
        m_gView->swallowAll = true;
        m_gView->runAction(actions::sequence({actions::delay(cameraSeconds), actions::removeSelf()}));
        ImperialScene::current()->makeCanPlayArrowPoint();
    } else if (cue == "fengshou1") {
        popups().removeAllPopupView();
        if (auto* map = WorldMapView::instance()) map->leaveWorld();
    }
}

void GuideController::lockFor(float seconds) {
    m_gView->setModelLayerOpacity(0);
    after(seconds, &GuideController::clearLock);
}

void GuideController::clearLock(float) {
    if (!m_gView->hasHole()) m_gView->removeModelLayer();
}

void GuideController::after(float seconds, void (GuideController::*step)(float)) {
    Scheduler::shared().unschedule(this, step);
    Scheduler::shared().scheduleOnce(this, step, seconds);
}

// Waiting for its end

/// Ends the step when its time is over. One that leads on to `then` still waits for the server, and lets the player look around
/// meanwhile.
void GuideController::endLag(float) {
    if (GuideStep(m_curGuideId).then.empty()) return next();
    clearLock(0);
    m_isTimeUp = true;
}

void GuideController::checkUserAction(const std::string& key) {
    if (!isInTutorial()) return;
    if (GuideStep(m_curGuideId).isEndedBy(key)) {
        if (m_gView) m_gView->joinFront();  // what his tap has opened is no interruption
        return next();
    }
    // Three steps on hastening the cavalry camp, which the tables lack at present: doing so ends all of them.
    if (key != "BU_424000_cd" || !isAmong(m_curGuideId, {"3073700", "3073800", "3073900"})) return;
    m_curGuideId = "3073900";
    next();
}

void GuideController::onEnterFrame(float seconds) {
    if (isInScene(SceneController::Loading)) {  // the line was lost: the next scene starts the tutorial anew
        m_started = false;
        Scheduler::shared().unschedule(this, &GuideController::onEnterFrame);
        return dropStep();
    }
    willGuide(m_pendingGuideId);
    beginWaitingLesson();
    if (isInTutorial()) watchStep(seconds);
}

void GuideController::watchStep(float seconds) {
    if (GuideStep step(m_curGuideId); step.isOvertaken()) return setGuide(step.then);
    m_isDoubtOld &= transport().isInDoubt();
    auto advice = m_watch.advise(look(), seconds);
    switch (advice.kind) {
        case PupilWatch::Advice::GoOn: return next();
        case PupilWatch::Advice::Wait: return;
        case PupilWatch::Advice::GoBack: return setGuide(advice.stepId);
        case PupilWatch::Advice::BeginAnew: return beginAnew(advice.stepId);
        case PupilWatch::Advice::LetGo: return letGo();
    }
}

PupilWatch::Sight GuideController::look() const {
    using enum PupilWatch::Target;
    auto* front = popups().getCurrentPopupView();
    PupilWatch::Sight sight{.isTimeUp = m_isTimeUp,
                            .isReading = front && !front->getInFlag(),
                            .hasLine = transport().isConnected(),
                            .isAnswerDue = isAnswerDue(),
                            .chapter = firstStep(),
                            .isInReach = [](auto& id) { return GuideTargets::getNode(GuideStep(id).area); }};
    if (m_pointer) {
        sight.target = hasGuide() ? Shown : m_pointer->hasLostTarget() ? Lost : Sought;
        sight.tapsInVain = m_gView->tapsInHole;
    } else if (isAmong(m_curGuideId, {Step::Departure, Step::SendOff, Step::ArmyAway}) && isHuntToCome()) {
        sight.target = Sought;  // the step waits for an army to leave
        sight.patience = longestDeparture;
    }
    if (sight.chapter == Step::Welcome && !WorldMapView::instance()) sight.chapter.clear();  // that chapter begins on the map
    return sight;
}

void GuideController::hasSent(CommandBase* request) {
    std::erase_if(m_requests, [](auto& earlier) { return !earlier.command; });
    if (isInTutorial()) m_requests.push_back({request, Clock::shared().frameTime()});
}

/// Whether the server still owes an answer to anything that was sent since the step began.
bool GuideController::isAnswerDue() const {
    bool isLost = transport().isInDoubt() && !m_isDoubtOld;  // fresh data will tell what has become of the order
    return isLost || std::ranges::any_of(m_requests, [](auto& request) { return request.command; });
}

/// Follows fresh data: what the player has done may come to light only now, and he is not told to do it again.
void GuideController::followFreshData() {
    m_watch.hearOfLoss();
    if (!isInTutorial()) return;
    bool isToldToFound = isAmong(m_curGuideId, {Step::Meadow, Step::VillageMenu, Step::VillageOrder});
    if (isToldToFound && !lacksVillage()) return beginAnew(firstStep());
    if (auto stepId = detourFor(m_curGuideId); stepId != m_curGuideId) setGuide(stepId);
}

void GuideController::beginAnew(const std::string& stepId) {
    logInfo("Guide>>from step {} back to '{}'", m_curGuideId, stepId);
    if (stepId.empty()) return setGuide({});
    popups().removeAllPopupView();
    if (auto* map = WorldMapView::instance(); map && !lacksVillage()) map->leaveWorld();
    m_curGuideId.clear();
    setGuide(stepId);
}

/// Lets the player go. The chapter stays saved, and is begun again at the next start. Only a newcomer can't go on without his
/// village.
void GuideController::letGo() {
    logInfo("Guide>>step {} does not go on", m_curGuideId);
    if (auto next = detourFor(""); !next.empty()) return beginAnew(next);
    m_isLetGo = true;
    setGuide({});
}

void tellGuide(std::string_view place) { post(News::guidePointUsed, boxed(place)); }
