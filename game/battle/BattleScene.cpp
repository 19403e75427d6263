/*
 * Runs a replay from the loading cover to the result panel as a chain of scheduled stages, each of
 * which starts the next: wait for the cover, make the armies slot by slot, show the beginning,
 * then fight step by step. `m_phalanxes` holds both sides in the order of their making, on which
 * their placing relies. When a side has no figures left, or the player jumps ahead, `showResult`
 * stops the schedule and shows the outcome. `clear` takes everything down, for another replay as
 * well as for leaving.
 */
#include "game/battle/BattleScene.h"

#include "engine/draw/ColorLayer.h"
#include "engine/draw/FrameAnimation.h"
#include "engine/draw/SheetList.h"
#include "engine/draw/TextureCache.h"
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Scheduler.h"
#include "game/app/News.h"
#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/battle/ArrowInBattle.h"
#include "game/battle/BattleResultPanel.h"
#include "game/castle/BattleFiledLayer.h"
#include "game/castle/GameConfig.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/GuideStep.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundController.h"

#include <set>

using namespace engine;

namespace {

enum BattleZ { FieldZ, OverlayZ, CoverZ };
constexpr int beginningTag = 1005;
constexpr auto fieldPicture = "background.jpg";
constexpr float beginningSeconds = 2;

Vec2 middleOf(Size size) { return {size.width / 2, size.height / 2}; }
// In whole percent, rounded down: 7 of 20 figures give 35. A side that started with none has 0.
int percentLeft(int figures, const BATTLEDATA& start) { return start.figureCount > 0 ? figures * 100 / start.figureCount : 0; }

bool isTutorialExplaining() { return GuideStep::current().about == "battle"; }

}  // namespace

bool BattleScene::init(const std::string& uid) {
    auto battle = ReplayedBattle::find(uid);
    if (!battle) return false;
    m_battle = *battle;
    sounds().playBGMusic("battlescenes");
    tellGuide("Mail_battle");
    resetBattle();
    return true;
}

BattleScene::~BattleScene() { roleConfig().purgeData(); }

void BattleScene::resetBattle() {
    // Makes the same path work for the first showing and for a replay from the result panel, which
    // this removes.
    clear();
    roleConfig().initBattleConfig(m_battle.troops);
    initBattleLayer();
    initUILayer();
    initTimer();
    askForPictures();
    // Both loading stages count with this field, and each needs it to start from 0.
    m_stepCounter = 0;
    schedule(&BattleScene::loadBattleJson);
}

void BattleScene::clear() {
    // Comes first, so that no stage runs on with the pointers that are set to null below.
    unscheduleAll();
    ArrowController::getInstance()->shots.clear();
    m_phalanxes.clear();
    m_fieldLayer = nullptr;
    m_uiLayer = nullptr;
    m_result = nullptr;
    m_loadingCover = nullptr;
    removeAllChildren();
}

void BattleScene::initBattleLayer() {
    roleConfig().initPhalanxConfig();
    auto& field = roleConfig().getPhalanxPosConfig();
    auto& preset = GameConfig::getInstance()->battle;
    m_fieldLayer = BattleFiledLayer::create();
    m_fieldLayer->setRect(field.AREA_WIDTH, field.AREA_HEIGHT);
    m_fieldLayer->setPosition(middleOf(getContentSize()) + Vec2{preset.startX, preset.startY});
    m_fieldLayer->setMinMaxStartScale(preset.minScale, preset.maxScale, preset.startScale);
    addChild(m_fieldLayer, FieldZ);
}

void BattleScene::addBackground() {
    auto* background = CCLoadSprite::createSprite(fieldPicture);
    background->setPosition(middleOf(m_fieldLayer->getContentSize()));
    background->setScale(2);
    m_fieldLayer->addChild(background, -1);
}

void BattleScene::initUILayer() {
    m_uiLayer = BattleUILayer::create();
    m_uiLayer->addQuitEventCallback([this] { quit(); });
    m_uiLayer->addJumpEventCallback([this] { jumpToEnd(); });
    if (m_battle.attacker.name && m_battle.defender.name)
        m_uiLayer->setPlayerName(m_battle.attacker.shownName(), m_battle.defender.shownName());
    addChild(m_uiLayer, OverlayZ);
    // Both labels start hidden, and `showStrength` fills them only while they are visible.
    m_attackerCountLabel = addCountLabel(getContentSize().height / 2 - 100);
    m_defenderCountLabel = addCountLabel(getContentSize().height / 2 + 100);
}

Label* BattleScene::addCountLabel(float y) {
    auto* label = Label::create("0", "Arial", 24);
    label->setVisible(false);
    label->setRotation(-90);
    label->setPosition(15, y);
    m_uiLayer->addChild(label, -1);
    return label;
}

void BattleScene::initTimer() {
    auto [width, height] = getContentSize();
    m_loadingCover = ColorLayer::create(black);
    addChild(m_loadingCover, CoverZ);

    auto* picture = CCLoadSprite::createSprite("battleScene/loading.jpg");
    picture->setAnchorPoint({0.5f, 1});
    picture->setPosition(width / 2, height);
    // Scales the height to fit the screen unless that would squeeze the picture to 0.9 or less:
    // 960 over 1000 gives 0.96 and is applied, 800 over 1000 is not.
    if (float stretch = height / std::max(picture->getContentSize().height, 1.f); stretch > 0.9f) picture->setScaleY(stretch);
    m_loadingCover->addChild(picture);
    showKnight();
}

void BattleScene::showKnight() {
    constexpr auto sheet = "loadingScene/BattleLoading.plist";
    constexpr int frameCount = 8;
    FrameCache::shared().addSheet(sheet);
    roleConfig().insertFileList(sheet);
    std::vector<Ref<SpriteFrame>> frames;
    for (int number = 1; number <= frameCount; ++number)
        if (auto* frame = CCLoadSprite::getSF(fmt::format("BattleLoading_{:03}.png", number))) frames.emplace_back(frame);

    auto* knight = CCLoadSprite::createSprite("BattleLoading_001.png");
    knight->setPosition(getContentSize().width / 2, 100);
    knight->runAction(actions::repeatForever(actions::animate(FrameAnimation::create(frames, 0.05f))));
    m_loadingCover->addChild(knight);
}

/// Has other threads read the large pictures while the cover comes up.
void BattleScene::askForPictures() const {
    // A set, so that a sheet which several troops share is asked for once.
    std::set<std::string> pictures{fieldPicture};
    for (auto& troop : m_battle.troops)
        if (auto* type = roleConfig().getDesigner(troop.armyId)) pictures.insert(pictureOfSheet(type->artA.sheet()));
    for (auto& picture : pictures) TextureCache::shared().getInBackground(picture, [](Texture*) {});
}

/// Waits until the cover is on the screen: making the armies takes some time.
void BattleScene::loadBattleJson(float) {
    // The first two calls see 0 and 1 and return; the third does the work.
    if (m_stepCounter++ <= 1) return;
    m_stepCounter = 0;
    addBackground();
    // Has to precede the making of figures, whose speeds are drawn from `GameConfig`.
    GameConfig::getInstance()->setRandomIndex(m_battle.seed);
    unschedule(&BattleScene::loadBattleJson);
    schedule(&BattleScene::initBattlePhalanx);
}

void BattleScene::initBattlePhalanx(float) {
    ++m_stepCounter;
    // One position for each call, from 1 on, spreads the work over several frames.
    if (m_stepCounter <= RoleConfig::lastPosition) addPhalanxes(m_stepCounter);
    if (m_stepCounter < roleConfig().getPhalanxNum() + 10) return;  // by then each slot has its phalanxes
    unschedule(&BattleScene::initBattlePhalanx);
    // The order matters: placing needs all phalanxes, and the summaries must be taken before the
    // first figure falls, since later percentages are measured against them.
    for (bool isAttacker : {true, false}) sortPhalanxPos(isAttacker);
    keepOneWinnerAlive();
    m_attackerData = summaryOf(true);
    m_defenderData = summaryOf(false);
    uncover();
}

void BattleScene::addPhalanxes(int position) {
    // Adds each side's quarters in order, because `sortPhalanxPos` counts them off in fours.
    for (int quarter = 0; quarter < PhalanxInBattle::perSlot; ++quarter)
        for (bool isAttacker : {true, false}) {
            auto& side = isAttacker ? m_battle.attacker : m_battle.defender;
            if (auto* phalanx = PhalanxInBattle::createPhalanx(position, isAttacker, m_fieldLayer, side.usesArtB))
                m_phalanxes.emplace_back(phalanx);
        }
}

/// Slots stand behind each other in the order in which they were made, each in two staggered pairs about the field's middle.
void BattleScene::sortPhalanxPos(bool isAttacker) {
    constexpr std::array<Vec2, PhalanxInBattle::perSlot> stagger{{{10, -0.5f}, {-10, 0.5f}, {30, -1.5f}, {-30, 1.5f}}};
    auto& field = roleConfig().getPhalanxPosConfig();
    // Half the gap between the armies. With an `AREA_WIDTH` of 2000 and a `start_cap` of 400,
    // attackers begin at 800 and defenders at 1200.
    float fromMiddle = field.start_cap / 2, widest = 0;
    size_t quarter = 0;
    for (auto& phalanx : m_phalanxes) {
        if (phalanx->isAttacker() != isAttacker) continue;
        Vec2 front{field.AREA_WIDTH / 2 + (isAttacker ? -fromMiddle : fromMiddle), field.AREA_HEIGHT / 2};
        phalanx->changePosition(front +
                                Vec2{stagger[quarter].x * float(field.max_row), stagger[quarter].y * field.height_pha_cap});
        widest = std::max(widest, phalanx->getWidth());
        quarter = (quarter + 1) % stagger.size();
        // After four phalanxes the next slot moves outwards by the widest of them and a gap: from
        // 200, a width of 120 and a gap of 30 lead to 350. The width is then measured anew.
        if (quarter == 0) fromMiddle += std::exchange(widest, 0) + field.width_pha_cap;
    }
}

/// Keeps a figure of the winner alive. The few soldiers that he has left may get lost when they are rounded to figures: the loser
/// would then win the show.
void BattleScene::keepOneWinnerAlive() {
    BattleRole* rearmost = nullptr;
    for (auto& phalanx : m_phalanxes) {
        if (phalanx->isAttacker() != m_battle.attackerWon) continue;
        if (std::ranges::any_of(phalanx->soldiers(), [](auto& figure) { return figure->isSurvivor(); })) return;
        // Each phalanx replaces the choice of the one before, so the last figure of the last one
        // made is spared. If the winner has a survivor already, the method has returned and
        // nothing changes.
        rearmost = phalanx->soldiers().back();
    }
    if (rearmost) rearmost->makeSurvivor();
}

void BattleScene::uncover() {
    // The empty field also tells `jumpToEnd` that jumping is possible from now on.
    std::exchange(m_loadingCover, nullptr)->removeFromParent();
    m_fieldLayer->startUpdate();
    initTouchLister();
    Scheduler::shared().setTimeScale(1);
    scheduleOnce(&BattleScene::showBegin, 0);
}

void BattleScene::initTouchLister() {
    EventDispatcher::shared().addKeyListener(m_fieldLayer, [this](Key) {
        if (isAnyViewOpen()) return false;  // the back key closes that view
        quit();
        return true;
    });
}

void BattleScene::showBegin(float) {
    if (auto* swords = GameConfig::createSpine("Spine/Battle/zhandoukaishi")) {
        swords->setPosition(middleOf(getContentSize()));
        swords->play("a", Plays::Once, 1);
        // The tag lets both `startFighting` and `showResult` take the swords away without keeping
        // a pointer.
        m_uiLayer->addChild(swords, 0, beginningTag);
    }
    float zoom = m_fieldLayer->getScale();
    // Starts a little too near and settles: a scale of 1 becomes 1.2 and is back at 1 after 0.2 s.
    m_fieldLayer->setScale(zoom + 0.2f);
    m_fieldLayer->runAction(actions::scaleTo(0.2f, zoom));
    scheduleOnce(&BattleScene::startFighting, beginningSeconds);
}

void BattleScene::startFighting(float) {
    m_uiLayer->removeChildByTag(beginningTag);
    schedule(&BattleScene::updateBattle);
}

void BattleScene::updateBattle(float) {
    // The fight stands still while the tutorial talks or a view is open; the schedule itself goes
    // on.
    if (isTutorialExplaining() || isAnyViewOpen()) return;
    // The fallen go before the counting, or a beaten side would still seem to have figures.
    for (auto& phalanx : m_phalanxes) phalanx->clearDeadSoldiers();
    std::erase_if(m_phalanxes, [](auto& phalanx) { return phalanx->soldiers().empty(); });
    updateBattleStatus();
    // Runs even if the status has just ended the battle: `showResult` stops later calls, not this
    // one. The figures that are left take one more step, in which those without a target walk to
    // the point they were given.
    for (auto& phalanx : m_phalanxes) phalanx->step(m_phalanxes);
    ArrowController::getInstance()->updata();
}

void BattleScene::updateBattleStatus() {
    showStrength();
    checkBattleEnd(summaryOf(true).figureCount, summaryOf(false).figureCount);
}

void BattleScene::showStrength() {
    int attackers = summaryOf(true).figureCount, defenders = summaryOf(false).figureCount;
    // Strength is measured in figures, not in hit points, so a bar moves only when a figure falls.
    int attackerPercent = percentLeft(attackers, m_attackerData), defenderPercent = percentLeft(defenders, m_defenderData);
    m_uiLayer->updateLifeBar(float(attackerPercent), float(defenderPercent));
    if (!m_attackerCountLabel->isVisible()) return;
    // The share of figures is applied to the soldiers of the report: 40 percent of 5000 shows
    // 2000.
    m_attackerCountLabel->setString(CC_CMDITOA(m_battle.attacker.numTotal * attackerPercent / 100));
    m_defenderCountLabel->setString(CC_CMDITOA(m_battle.defender.numTotal * defenderPercent / 100));
}

void BattleScene::checkBattleEnd(int attackerCount, int defenderCount) {
    if (attackerCount == 0 || defenderCount == 0) showResult();
}

BATTLEDATA BattleScene::summaryOf(bool isAttacker) const {
    BATTLEDATA summary;
    for (auto& phalanx : m_phalanxes) {
        if (phalanx->isAttacker() != isAttacker) continue;
        summary.figureCount += int(phalanx->soldiers().size());
        summary.totalHp += phalanx->getCurHP();
    }
    return summary;
}

void BattleScene::jumpToEnd() {
    // Refused while the cover is up, as the armies aren't ready and the starting counts aren't
    // taken, and once the battle is over, so that no second panel appears.
    if (!m_uiLayer || m_loadingCover || isOver()) return;
    for (auto& phalanx : m_phalanxes) phalanx->PlayBySection(ANIMATION_NAME::Idle);
    showResult();
}

/// Shows the field and its bars as the report tells them, however the fight was watched: a quick winner's fallen may still stand.
void BattleScene::showResult() {
    // Also cancels a pending `startFighting`, which would otherwise begin the fight behind the
    // panel.
    unscheduleAll();
    for (auto& phalanx : m_phalanxes) {
        phalanx->keepSurvivors();
        phalanx->embattleAfterBattle();
    }
    // Follows the sorting out of survivors, so that the bars count who is left.
    showStrength();
    // A jump can come while the swords still show, and the call that would have removed them is
    // cancelled.
    m_uiLayer->removeChildByTag(beginningTag);
    m_uiLayer->showResultView();
    m_result = BattleResultPanel::create(this, m_battle);
    // Without its layout there is no panel; the result view of the layer shows all the same.
    if (m_result) m_uiLayer->addChild(m_result);
}

void BattleScene::quit() {
    // Leaving may drop the last other reference to the scene, and the lines after it still have to
    // run.
    CCSafeObject<BattleScene> kept = this;
    // A panel button that leaves for good has set this to 0 by now, so only the other ways out of
    // a campaign battle count as a return.
    bool returnsToCampaign = roleConfig().copyId > 0;
    if (!GuideController::share()->isInTutorial())
        state().isCarbonBattle = true;  // the HUD of the next scene makes room for what opens there
    clear();
    // The scheduler is shared, so a changed speed would carry over into the next scene.
    Scheduler::shared().setTimeScale(1);
    scenes().leaveBattle();
    tellGuide(returnsToCampaign ? "Battle_carbon" : "Battle_quit");
    post(News::sceneChanged);
}

Node* BattleScene::getGuideNode(std::string_view key) const {
    if (key == "tip") return m_uiLayer ? m_uiLayer->tipButton() : nullptr;
    // Both remaining keys belong to the result panel, so they find nothing until the battle has
    // ended.
    if (!m_result) return nullptr;
    if (key == "quit") return m_result->quitGuideButton();
    return key == "carbon" ? m_result->carbonGuideButton() : nullptr;
}
