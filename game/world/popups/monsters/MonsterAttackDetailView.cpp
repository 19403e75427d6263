/*
 * Follows a march through the ruins: the results so far, the flags of the current island and the
 * time left. initView redraws these at opening, when the requested detail arrives and after a new
 * result, while updateViewTime also runs every second and closes the view when the exploration is
 * over. Results, times and marches live in world() and the flags in maze(), so both must be up to
 * date before anything is drawn.
 */
#include "game/world/popups/monsters/MonsterAttackDetailView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/Percent.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/army/Deploy.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/figures/QoSkeletonAnimation.h"
#include "game/ui/lists/TextCell.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/News.h"
#include "game/world/popups/monsters/MazeController.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

struct FlagLook {
    const char* picture;
    Color3 color;
};

// Reads the maze's current flag, so resetOpenIdx must have run: with openIndex 3, flags 1 and 2
// get the first look, 3 the second, 4 and 5 the last.
FlagLook lookOf(int stage) {
    if (stage < maze().openIndex) return {"NewWorldMonsterView_qi_cheng.png", {239, 167, 42}};
    if (stage == maze().openIndex) return {"NewWorldMonsterView_qi_hong.png", {219, 197, 76}};
    return {"NewWorldMonsterView_qi_hui.png", {255, 235, 199}};
}

}  // namespace

bool MonsterAttackDetailView::init(int index) {
    if (!setLayout("NewworldMonsterView")) return false;
    m_index = index;
    setTitleName(textFor(Text::ruinsToExplore));
    m_list = ListView::create(m_scrollContainer);
    m_list->setBoard(m_downBG);
    refreshMaze();
    fillBy(&MonsterAttackDetailView::fill);
    observe(News::explorationTold, &MonsterAttackDetailView::onDataBack);
    everySecond(&MonsterAttackDetailView::updateViewTime);
    return true;
}

void MonsterAttackDetailView::bindLayout(LayoutBinder& layout) {
    layout.members(
        BY_NAME(m_cdProgress, m_downBG, m_scrollContainer, m_bgContainer, m_flagNode, m_progressLabel, m_timeLabel, m_stageTime));
    layout.handler("onReturnClick", this, &MonsterAttackDetailView::onReturnClick);
}

void MonsterAttackDetailView::onEnter() { hud().setCopyBtnVisible(true, ViewHelp::Ruins); }

void MonsterAttackDetailView::fill() {
    // Missing or unloaded results are asked for, but what is known already is shown without
    // waiting; the reply calls initView again.
    if (world().explorationResults.empty() || !world().isExplorationLoaded) requestDetail();
    initView();
}

void MonsterAttackDetailView::requestDetail() {
    auto* command = new WorldDetailCommand(m_index, ownKingdom());
    sendAndHear(command, this, &MonsterAttackDetailView::initView);
}

void MonsterAttackDetailView::initView() {
    // The reply to requestDetail may come when the view is no longer on screen.
    if (!isRunning()) return;
    showResults();
    refreshFlag();
    updateViewTime();
}

void MonsterAttackDetailView::onDataBack(MonsterSearchResultInfo& result) {
    // Five results fill an island, so at 5, 10 and so on the scene is set up afresh along with the
    // new one.
    if (world().explorationResults.size() % MazeController::flagCount == 0) refreshMaze();
    initView();
    if (result.fr > 0) YesNoDialog::showYesDialog(textFor(Text::ruinsGuardsBeaten));
}

void MonsterAttackDetailView::showResults() {
    ListRows rows;
    for (auto& result : world().explorationResults) rows.add<TextCell>(result->description, false);
    rows.add<TextCell>(textFor(Text::exploringRuins), true);
    m_list->show(std::move(rows));
}

void MonsterAttackDetailView::refreshMaze() {
    m_bgContainer->removeAllChildren();
    auto* ruins = QoSkeletonAnimation::create("Spine/Yiji/yiji.json", "Spine/Yiji/yiji.atlas");
    if (!ruins) return;
    ruins->play("idle", Plays::Forever);
    m_bgContainer->addChild(ruins);
}

void MonsterAttackDetailView::refreshFlag() {
    maze().generateNewMaze();
    // generateNewMaze returns early while the board stays the same, so the current flag has to be
    // moved on here.
    maze().resetOpenIdx();
    m_flagNode->removeAllChildren();
    for (auto [stage, cell] : maze().flags) addFlag(stage, MazeController::getRealPosByIndex(cell));
}

void MonsterAttackDetailView::addFlag(int stage, Vec2 place) {
    constexpr Vec2 aside{0, 50};
    auto add = [this](Node* node, Vec2 at, int z) {
        node->setPosition(at);
        m_flagNode->addChild(node, z);
    };
    auto [picture, color] = lookOf(stage);
    auto* flag = CCLoadSprite::createSprite(picture);
    // Lifts the flag by half its height so that its foot, not its centre, stands on the cell; the
    // frame and the number move up with it.
    place.y += flag->getContentSize().height / 2;
    add(flag, place, 0);
    add(CCLoadSprite::createSprite("NewWorldMonsterView_kuang.png"), place + aside, 1);
    // Numbers run on from island to island: flag 3 of board 2 shows 5 + 3 = 8.
    int stagesBefore = (maze().boardNumber - 1) * MazeController::flagCount;
    auto* number = Label::create(CC_ITOA(stagesBefore + stage), "Arial_Bold_Border.fnt", 30);
    number->setColor(color);
    add(number, place + aside, 2);
}

void MonsterAttackDetailView::updateViewTime() {
    int64_t left = state().changeTime(world().explorationEnd) - gameTime();
    bool mayBeOfEarlierOne = left < 1 && !world().isExplorationLoaded;
    // Until the exploration is loaded, an end in the past may be a stale one. The view then stays
    // as long as a march stands on the tile, instead of releasing that tile.
    if (world().explorationEnd == 0 || mayBeOfEarlierOne) {  // when it ends is not known
        if (!world().marchAtTile.contains(m_index)) closeSelf();
        return;
    }
    if (left < 1) return endExploration();
    int64_t total = world().explorationEnd - world().explorationStart;
    float percent = percentDone(left, total);
    m_timeLabel->setString(textFor(Text::explorationTimeLeft) + CC_SECTOA(left));
    m_cdProgress->setPercent(percent);
    m_progressLabel->setString(fmt::format("{:.0f}%", percent));
    // Time left in the current stage: a total of 1800 seconds makes stages of 360, so 800 left
    // shows 80. The lower limit of 1 avoids a division by zero when total is under 5.
    m_stageTime->setString(CC_SECTOA(left % std::max<int64_t>(total / MazeController::flagCount, 1)));
}

void MonsterAttackDetailView::endExploration() {
    world().releaseTile(m_index);
    closeSelf();
}

void MonsterAttackDetailView::onReturnClick() {
    playSoundEffect("currency");
    auto* dialog = YesNoDialog::show(textFor(Text::askToEndExploration),
                                     Callback::create(this, &MonsterAttackDetailView::confirmReturn));
    if (!dialog) return;
    dialog->showCancelButton();
    dialog->holdsWhile([this] { return isRunning(); });  // the view leaves with the exploration
}

void MonsterAttackDetailView::confirmReturn() {
    playSoundEffect("currency");
    // The view stays open if the recall does not succeed.
    if (TileActions::recall(m_index)) closeSelf();
}
