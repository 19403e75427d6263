/*
 * Lets the player choose one of four levels of a relic's ruins and send a march there. The choice
 * sits in m_level; setButtonState shows it together with its recommended power and whether it is
 * open. updateViewTime runs every second and drives the rest: it redraws price and buttons, leaves
 * when the relic is gone, and hands over to MonsterAttackDetailView once a march stands on the
 * tile. The attempts asked for at opening therefore need no handler of their own.
 */
#include "game/world/popups/monsters/MonsterDetailView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/world/TileMenus.h"
#include "game/troops/TroopsController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/MapUpdates.h"
#include "game/world/model/DailyAttempts.h"
#include "game/world/News.h"
#include "game/world/popups/monsters/MonsterAttackDetailView.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

constexpr int scrollItem = 200318, recommendedPowers = 90013;
constexpr int secondsToChoose = 300, secondsToExplore = 1800;  // for which the relic must still stand
constexpr std::array levelNames{Text::ruinsGatehouse, Text::ruinsHalls, Text::ruinsVaults, Text::ruinsCrypt};

/// What the march screen should show at least: the guards are as strong as the table says, soldier against soldier.
std::string recommendedPower(int level) {
    auto ofSoldiers = rowFor(recommendedPowers)->text(fmt::format("fouces{}", level));
    // The commas go before the figure is read as a number: 12,000 becomes 12000, and with 3000 of
    // other power the text tells 15,000.
    std::erase(ofSoldiers, ',');
    return CC_CMDITOA(integerOf(ofSoldiers) + TroopsController::powerWithoutSoldiers());
}

}  // namespace

bool MonsterDetailView::init(int tile) {
    if (!world().findTile(tile) || !setLayout("TIPS_yerenyingdi")) return false;
    m_index = tile;
    for (size_t i = 0; i < m_buttons.size(); ++i) m_buttons[i]->setTitle(textFor(levelNames[i]));
    closeOnTapOutside(m_bg);
    observe(News::relicFought, &MonsterDetailView::updateView);
    everySecond(&MonsterDetailView::updateViewTime);
    fillBy(&MonsterDetailView::askForAttempts);
    return true;
}

// The level is a template argument, so that bindLayout can register one handler for each button
// without passing a value.
template <int level>
void MonsterDetailView::onClickButton() {
    playSoundEffect("currency");
    m_level = level;
    setButtonState();
}

void MonsterDetailView::bindLayout(LayoutBinder& layout) {
    for (size_t i = 0; i < m_buttons.size(); ++i) layout.member(fmt::format("m_button{}", i + 1), m_buttons[i]);
    layout.members(BY_NAME(m_buttonyiji, m_progressLabel, m_countText, m_bg, yiji_zhanli, yiji_xiaohao_icon, yiji_xiaohao_txt));
    layout.handler("onClickButton1", this, &MonsterDetailView::onClickButton<1>);
    layout.handler("onClickButton2", this, &MonsterDetailView::onClickButton<2>);
    layout.handler("onClickButton3", this, &MonsterDetailView::onClickButton<3>);
    layout.handler("onClickButton4", this, &MonsterDetailView::onClickButton<4>);
    layout.handler("onClickButtonyiji", this, &MonsterDetailView::onClickButtonyiji);
    layout.handler("yijiguan", this, &MonsterDetailView::yijiguan);
}

/// Asks for today's attempts, if the relic's menu has not done so already. On a new day they are others, and so is the price.
void MonsterDetailView::askForAttempts() {
    auto* relic = world().findTile(m_index);
    if (relic && !DailyAttempts::inRuins().areKnown())
        sendAndWait(new WorldDetailCommand(m_index, relic->serverId), m_buttonyiji);
}

/// Shows the price, which is known only when the relic's detail has come.
void MonsterDetailView::showCost() {
    bool isFree = player().attruinsone == 0;
    m_buttonyiji->setTitle(isFree ? textFor(Text::exploreRuins) : "");
    yiji_xiaohao_icon->setVisible(!isFree);
    yiji_xiaohao_txt->setVisible(!isFree);
    if (isFree) return;
    // A scroll goes before gold: at a price of 50, a player with a scroll sees 1 beside its icon,
    // one without sees 50 beside the gold.
    bool hasScroll = tools().getToolInfoById(scrollItem).getCNT() > 0;
    showIcon(yiji_xiaohao_icon, hasScroll ? "icon_tanxianjuan.png" : "ui_gold.png", 44);
    yiji_xiaohao_txt->setString(CC_ITOA(hasScroll ? 1 : player().attruinsone));
}

int64_t MonsterDetailView::secondsLeft() const {
    auto* tile = world().findTile(m_index);
    // Rounds down, so 0.4 seconds past the end gives -1 and not 0. The same -1 stands for a tile
    // that is unknown or no longer a relic, and updateViewTime takes a negative value as the sign
    // to leave.
    return tile && tile->cityType == WorldCityType::Relic ? int64_t(std::floor(secondsUntil(tile->endTime))) : -1;
}

void MonsterDetailView::updateView(int tile) {
    if (tile == m_index) updateViewTime();
}

void MonsterDetailView::updateViewTime() {
    if (secondsLeft() < 0) {
        leaveView(this);
        return refetchMapAround(m_index);
    }
    m_progressLabel->setString(textFor(Text::ruinsVanishIn, CC_SECTOA(secondsLeft())));
    showCost();
    setButtonState();
    if (!world().marchAtTile.contains(m_index)) return;
    closeSelf();
    openFullView(MonsterAttackDetailView::create(m_index));
}

/// Shows which level is chosen, by disabling its button, and whether it may be explored.
void MonsterDetailView::setButtonState() {
    // level++ has to stay left of &&, or a short circuit would skip the counting. With level 2
    // chosen, buttons 1, 3 and 4 work at 300 seconds left, and none at 299.
    for (int level = 1; auto& button : m_buttons) button->setEnabled(level++ != m_level && secondsLeft() >= secondsToChoose);
    yiji_zhanli->setString(textFor(Text::recommendedPower, recommendedPower(m_level)));
    // One level beyond attruinslev is open: a value of 1 allows levels 1 and 2.
    bool isOpen = m_level <= player().attruinslev + 1;
    m_buttonyiji->setEnabled(isOpen);
    // levelNames counts from 0, so m_level - 2 is the level below the chosen one: for level 4 it
    // is index 2, the third name. std::max keeps the index from going negative.
    m_countText->setString(isOpen ? textFor(Text::explorationsLeftToday, DailyAttempts::inRuins().left())
                                  : textFor(levelNames[size_t(std::max(m_level - 2, 0))]) + textFor(Text::clearRuinsLevelFirst));
}

void MonsterDetailView::onClickButtonyiji() {
    playSoundEffect("currency");
    int required = levelNeededFor("rains");
    // Attempts are checked before the player's level, and both refusals leave the view open.
    if (DailyAttempts::inRuins().areUsedUp()) YesNoDialog::showYesDialog(textFor(Text::noAttemptsLeftToday));
    else if (player().level < required) YesNoDialog::showYesDialog(textFor(Text::tooLowToExplore, CC_CMDITOA(required)));
    else openMarchPanel(m_level);
}

void MonsterDetailView::openMarchPanel(int level) {
    // Exactly 1800 seconds are too few, though the level buttons still work down to 300. A refusal
    // here closes the view as well, unlike those in onClickButtonyiji.
    if (secondsLeft() > secondsToExplore) world().openMarchDeploy({.point = m_index, .ownerFlag = 0, .ept = level});
    else TileActions::refuse(Text::ruinsVanishTooSoon);
    closeSelf();
}

void MonsterDetailView::yijiguan() {
    playSoundEffect("currency");
    closeSelf();
}
