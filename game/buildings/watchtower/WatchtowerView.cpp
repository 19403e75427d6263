/*
 * Runs two things side by side: the list of coming marches and the panel of a monster siege. The
 * list is rebuilt from the watchtower's data when the view fills and when either of two news items
 * arrives; the siege is looked at every second and when the server answers. Both share the room of
 * m_infoList, so showing the panel shortens the list.
 */
#include "game/buildings/watchtower/WatchtowerView.h"

#include "game/alliance/events/MonsterSiegeCommands.h"
#include "game/alliance/events/SiegePhase.h"
#include "game/alliance/joining/JoinAllianceView.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/Unasked.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/News.h"
#include "game/buildings/watchtower/EnemyInfoCell.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/State.h"
#include "game/models/world/EnemyInfo.h"
#include "game/net/SendAndThen.h"
#include "game/texts/castle/Watchtower.h"
#include "game/texts/Dialogs.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

bool isInAlliance() { return player().isInAlliance(); }

bool isSiegeOn() { return phaseOf(siege(), double(gameTime())) == SiegePhase::Running && isInAlliance(); }

}  // namespace

bool WatchtowerView::init(int buildingKey) {
    if (!setLayout("WatchtowerView")) return false;
    m_buildingKey = buildingKey;
    setTitleOfBuilding(this, buildingKey);
    // Has to exist before the calls below are set up, as fill, updateInfo and followSiege all lead
    // to code that uses it.
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_msgLabel);

    fillBy(&WatchtowerView::fill);
    everySecond(&WatchtowerView::followSiege);
    observe(News::sightingOver, &WatchtowerView::updateInfo);
    observe(News::sightingsChanged, &WatchtowerView::updateInfo);
    return true;
}

void WatchtowerView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList, m_msgLabel, m_monster, m_txt2, m_txt3, m_bottomNode, m_ignoreBtn));
    layout.handler("onClickHelpBtn", this, &WatchtowerView::onClickHelpBtn);
    layout.handler("onClickIgnoreBtn", this, &WatchtowerView::onClickIgnoreBtn);
}

void WatchtowerView::fill() {
    updateInfo();
    // A running siege needs no question here: followSiege sees to the next one through m_nextWave.
    if (!isSiegeOn()) askForSiege();
}

void WatchtowerView::updateInfo() {
    watchtower().checkEnemyData();
    ListRows rows;
    for (auto& march : watchtower().displayList) rows.add<EnemyInfoCell>(march.uuid, m_buildingKey);
    m_list->show(std::move(rows));
    refreshIgnoreList();
}

// Goes by the enemies, not by displayList, from which the rows come. The button stays enabled
// while at least one enemy is not ignored, as with two ignored out of three. For no enemies all_of
// is true, but then the whole node is hidden.
void WatchtowerView::refreshIgnoreList() {
    m_bottomNode->setVisible(!watchtower().enemies.empty());
    m_ignoreBtn->setEnabled(!std::ranges::all_of(watchtower().enemies, EnemyInfoController::isIgnored, &EnemyInfo::uuid));
}

void WatchtowerView::onClickIgnoreBtn() {
    playSoundEffect("currency");
    // Copied before the question opens, because the enemies can change while it waits for an
    // answer.
    std::vector<std::string> listed;
    std::ranges::transform(watchtower().enemies, std::back_inserter(listed), &EnemyInfo::uuid);
    auto* onYes = Callback::create(this, [=, this](Object*) { secondConfirm(listed); });
    YesNoDialog::showVariableTitle(textFor(Text::askToMuteWarnings), onYes, textFor(Text::confirm));
}

/// Ignores the attacks that the player was asked about. The warning of one that has come up meanwhile stays.
void WatchtowerView::secondConfirm(const std::vector<std::string>& marches) {
    playSoundEffect("currency");
    std::ranges::for_each(marches, EnemyInfoController::ignore);
    refreshIgnoreList();
}

/// Asks how the siege stands, in silence: who looks for enemies has not asked for an event.
void WatchtowerView::askForSiege() {
    // A named object, so that it lasts until the request has been handed over; a temporary would
    // end on its own line.
    Unasked unasked;
    sendAndThen(new MonsterSiegeActivityInfoCommand, this, &WatchtowerView::getInfoCallBack);
}

void WatchtowerView::getInfoCallBack(NetResult* result) {
    siege().parse(result->getParams());
    followSiege();
}

/// Shows the siege, which may begin or end while the player looks out.
void WatchtowerView::followSiege() {
    showMonsterInfo(isSiegeOn() && areWavesKnown());
    if (!isSiegeOn()) return;
    updateTime();
    m_nextWave.askWhenDue(secondsToNextWave(), [this] { askForSiege(); });
}

void WatchtowerView::showMonsterInfo(bool isShown) {
    // followSiege calls this each second. Without this return the list would jump to its start
    // every time.
    if (m_monster->isVisible() == isShown) return;
    m_monster->setVisible(isShown);
    // Starts from the full size of m_infoList, not from the list's present one, so that repeated
    // changes do not add up: 600 high with a monster of 150 gives 450, and 600 again once it is
    // hidden.
    Size room = m_infoList->getContentSize();
    if (isShown) room.height -= m_monster->getContentSize().height;
    m_list->setViewSize(room);
    m_list->scrollToStart();
    m_msgLabel->setPositionY(m_infoList->getPositionY() + room.height / 2);
}

void WatchtowerView::updateTime() {
    m_txt2->setString(textFor(Text::siegeWaveNumber, CC_ITOA(siege().round)));
    // At zero or below, the label is emptied until a later time is known.
    auto left = int64_t(siege().nextRoundTime) - gameTime();
    m_txt3->setString(left > 0 ? textFor(Text::nextSiegeWave) + textFor(Text::nextSiegeWaveIn, CC_SECTOA(left)) : "");
}

void WatchtowerView::onClickHelpBtn() {
    if (isInAlliance()) openFullView(AllianceWarView::create(AllianceWarView::Defence));
    else openFullView(JoinAllianceView::create());
}
