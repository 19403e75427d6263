/*
 * Shows one leaderboard, with everything that differs between the boards kept in a single table
 * indexed by the board. On opening, the view lays itself out from its table entry and sends that
 * entry's command. The fetched ranking lands in shared lists outside the view, and news carrying
 * the command's name tells the view to read them. It then turns the entries into rows and shows
 * the player's own place beside them. The layout has to be bound before anything else, and the
 * command's name has to be stored before a reply can be matched.
 */
#include "game/kingdom/ranks/RankListView.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/kingdom/News.h"
#include "game/kingdom/RankCommands.h"
#include "game/kingdom/ranks/RankRows.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"
#include "game/texts/Effects.h"
#include "game/texts/Hud.h"
#include "game/texts/lord/Kingdom.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

using PlayerRow = PlayerRankListCell;
using AllianceRow = AllianceRankListCell;

// What a board shows after a fetch. An `ownPlace` of 0 or less is shown as not ranked.
struct Contents {
    ListRows rows;
    int ownPlace = 0;
};

// The functions are plain pointers made from the templates below, so a new board needs only a
// table entry and a value of `Board`. Boards without a help topic keep the tip button and the
// narrower strip.
struct BoardKind {
    CommandBase* (*ask)();
    Contents (*contents)();             // as last fetched
    const char *whose, *what, *column;  // keys of texts
    ViewHelp::Topic help = ViewHelp::None;
};

// Gives each command class the same signature, so that the table can hold its constructor call as
// a function pointer. Each call makes a new command.
template <class Command>
CommandBase* ask() {
    return new Command();
}

/// `how` says what the rows show of each place.
template <const auto& board, auto how>
Contents contents() {
    // The type of the entries picks the row class at compile time, and `how` goes on to the row's
    // `setData`. It is a value kind for the lasting rankings and a yes or no for those of
    // `AllianceWeekInfo`. Indices start at 0, so the first entry gets index 0 and is shown as
    // place 1.
    Contents all{.ownPlace = board.placeOfPlayer()};
    for (int index = 0; auto& entry : board.entries()) {
        constexpr bool isAlliance = std::same_as<decltype(entry.get()), AllianceRankInfo*>;
        all.rows.add<std::conditional_t<isAlliance, AllianceRow, PlayerRow>>(entry.get(), index++, how);
    }
    return all;
}

// `showOwnPlace` compares these as pointers, not as text, so the table must use these very
// constants for `whose`.
constexpr auto ofPlayers = Text::leaderboardLords, ofAlliances = Text::leaderboardAlliances;
constexpr bool allies = false, anybody = true;  // whom a board lists; allies are named without their alliance

/// By `Board`.
const BoardKind kinds[] = {
    {ask<PlayerRankListCommand>, contents<RankBoards::players, PlayerRow::Power>, ofPlayers, Text::leaderboardPower,
     Text::overallPower},
    {ask<PlayerKillRankListCommand>, contents<RankBoards::players, PlayerRow::Kills>, ofPlayers, Text::leaderboardKills,
     Text::killsColumn},
    {ask<PlayerBuildingRankListCommand>, contents<RankBoards::players, PlayerRow::CastleLevel>, ofPlayers,
     Text::leaderboardCastle, Text::levelColumn},
    {ask<PlayerLevelRankListCommand>, contents<RankBoards::players, PlayerRow::LordLevel>, ofPlayers, Text::leaderboardLevel,
     Text::levelColumn},
    {ask<CarbonRankListCommand>, contents<RankBoards::players, PlayerRow::Chapter>, ofPlayers, Text::leaderboardCampaign,
     Text::leaderboardStage},
    {ask<AllianceRankListCommand>, contents<RankBoards::alliances, AllianceRow::Power>, ofAlliances, Text::leaderboardPower,
     Text::overallPower, ViewHelp::AllianceRanks},
    {ask<AllianceKillRankListCommand>, contents<RankBoards::alliances, AllianceRow::Kills>, ofAlliances, Text::leaderboardKills,
     Text::killsColumn, ViewHelp::AllianceRanks},
    {ask<AllianceTerritoryRankListCommand>, contents<RankBoards::alliances, AllianceRow::Territory>, ofAlliances,
     Text::leaderboardTerritory, Text::leaderboardTerritorySize, ViewHelp::AllianceRanks},
    {ask<AllianceKillRankWeekCommand>, contents<RankBoards::weekKills, allies>, ofPlayers, Text::killsThisWeek,
     Text::killsThisWeek, ViewHelp::KillsOfWeek},
    {ask<AllianceDeadRankWeekCommand>, contents<RankBoards::weekLosses, allies>, ofPlayers, Text::lossesThisWeek,
     Text::lossesThisWeek, ViewHelp::LossesOfWeek},
    {ask<AllianceEnemyKillRankWeekCommand>, contents<RankBoards::enemyKills, anybody>, ofPlayers, Text::deadliestEnemies,
     Text::lossesThisWeek, ViewHelp::EnemyKills},
    {ask<AllianceEnemyPlunderRankWeekCommand>, contents<RankBoards::enemyPlunder, anybody>, ofPlayers, Text::greediestEnemies,
     Text::lossesThisWeek, ViewHelp::EnemyPlunder},
    {ask<ThroneKillWeekCommand>, contents<RankBoards::throne, anybody>, ofPlayers, Text::throneWarKills, Text::throneWarKills},
    {ask<ThroneDeadWeekCommand>, contents<RankBoards::throne, anybody>, ofPlayers, Text::throneWarLosses, Text::throneWarLosses},
};
// This catches a missing or surplus entry but not two that are swapped: the order of the table
// must follow the enum by hand.
static_assert(std::size(kinds) == RankListView::ThroneLosses + 1);

/// Whether a board tells of the player's allies, or of their enemies.
bool isOfOwnAlliance(RankListView::Board board) {
    // Relies on the four boards from `WeekKills` to `EnemyPlunder` standing together in the enum.
    // A board put between them would also close when the player's membership ends.
    return board >= RankListView::WeekKills && board <= RankListView::EnemyPlunder;
}

}  // namespace

// `setLayout` comes first because it binds the labels and nodes used below. Both drop methods
// change the layout before the list is made, so that the list is built on `m_infoList` at its
// final size.
bool RankListView::init(Board board) {
    if (!setLayout("AllianceRank")) return false;
    m_board = board;
    setTitleName(titleOf(board));
    // The text has a slot for the place, which is left empty here: the number has a label of its
    // own, filled by `showOwnPlace`.
    m_rankTitle->setString(textFor(Text::leaderboardOwnPlace, ""));
    m_textTitle2->setString(textFor(kinds[board].column));
    if (kinds[board].help) dropTipButton();
    if (board == EnemyKills || board == EnemyPlunder) dropOwnPlace();
    if (isOfOwnAlliance(board)) alliances().closeWithMembership(this);
    m_list = ListView::create(m_infoList);

    fillBy(&RankListView::getRankData);
    // Both kinds of news are observed whatever the board is. `refreashData` sorts out by the
    // command's name which of them concern this view.
    for (auto news : {News::lordsRanked, News::alliancesRanked}) observe(news, &RankListView::refreashData);
    return true;
}

/// Takes the tip button from the strip with the player's place: the help button in the header explains the board.
void RankListView::dropTipButton() {
    constexpr float fullWidth = 600;
    m_tipBtn->setVisible(false);
    // Each part moves by half of what the strip gains: from 520 to 600 wide, that is 40. The old
    // width is read here, so the strip may be resized only after this loop, or the shift would
    // come out as 0.
    for (Node* part : std::initializer_list<Node*>{m_rankTitle, m_rankText, m_noAllianceText})
        part->setPositionX(part->getPositionX() + (fullWidth - m_rankBg->getContentSize().width) / 2);
    m_rankBg->setContentSize({fullWidth, m_rankBg->getContentSize().height});
    m_rankBg->setPositionX(getContentSize().width / 2);
}

/// Takes the strip with the player's place from a board of his enemies, where he has none: the list takes its room.
void RankListView::dropOwnPlace() {
    constexpr float stripHeight = 72;
    m_rankBg->setVisible(false);
    // The column captions go up by the height of the strip, and the list node grows by the same
    // 72, so the captions stay just above the rows.
    for (auto& caption : {m_textTitle1, m_textTitle2}) caption->setPositionY(caption->getPositionY() + stripHeight);
    auto [width, height] = m_infoList->getContentSize();
    m_infoList->setContentSize({width, height + stripHeight});
}

void RankListView::bindLayout(LayoutBinder& layout) {
    layout.member("rank_bg", m_rankBg);
    layout.members(BY_NAME(m_rankTitle, m_rankText, m_noAllianceText, m_tipBtn, m_textTitle1, m_textTitle2, m_infoList));
    layout.handler("onTipBtnClick", this, &RankListView::onTipBtnClick);
}

// Joins two texts, whose board it is and what it ranks. It needs no view, so other code can name a
// board without opening it.
std::string RankListView::titleOf(Board board) { return textFor(kinds[board].whose) + " " + textFor(kinds[board].what); }

void RankListView::onEnter() {
    // The topic is looked up by `m_board`, which `init` has set by then. Boards without a topic
    // leave the header's button as it is.
    if (auto help = kinds[m_board].help) hud().setCopyBtnVisible(true, help);
}

void RankListView::getRankData() {
    auto* command = kinds[m_board].ask();
    // The name is stored before the command is sent, so that whatever news follows can be compared
    // with it.
    m_command = command->getCommand();
    sendAndWait(command);
}

/// Boards share their lists, so a late reply to another one is not shown.
void RankListView::refreashData(const std::string& command) {
    // The five boards from `PlayerPower` to `Campaign` all read `RankBoards::players`. Without
    // this check, a reply for kills could fill a board of power with rows showing the wrong
    // figure.
    if (command != m_command) return;
    auto [rows, ownPlace] = kinds[m_board].contents();
    m_list->show(std::move(rows));
    showOwnPlace(ownPlace);
}

void RankListView::showOwnPlace(int place) {
    bool ranksAlliances = kinds[m_board].whose == ofAlliances;
    // Only a board of alliances can lack a place for this reason. The notice and the place exclude
    // each other, so all three labels are set on each refresh.
    bool hasNoAlliance = ranksAlliances && !player().isInAlliance();
    m_noAllianceText->setVisible(hasNoAlliance);
    m_rankTitle->setVisible(!hasNoAlliance);
    m_rankText->setVisible(!hasNoAlliance);
    m_rankText->setString(place > 0 ? CC_ITOA(place) : textFor(Text::notRanked));
}

void RankListView::onTipBtnClick() {
    playSoundEffect("currency");
    openPopup(TipsView::create(textFor(Text::leaderboardsExplained)));
}
