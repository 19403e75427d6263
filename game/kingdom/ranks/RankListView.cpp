#include "game/kingdom/ranks/RankListView.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/kingdom/RankCommands.h"
#include "game/kingdom/ranks/RankRows.h"
#include "game/models/State.h"
#include "game/models/world/RankLists.h"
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

constexpr auto ofPlayers = Text::leaderboardLords, ofAlliances = Text::leaderboardAlliances;

template <class Command>
CommandBase* ask() {
    return new Command();
}

struct BoardKind {
    CommandBase* (*request)();
    const char *whose, *what, *column;  // keys of texts
    ViewHelp::Topic help = ViewHelp::None;
};

/// By `Board`.
const BoardKind kinds[] = {
    {ask<PlayerRankListCommand>, ofPlayers, Text::leaderboardPower, Text::overallPower},
    {ask<PlayerKillRankListCommand>, ofPlayers, Text::leaderboardKills, Text::leaderboardEnemiesKilled},
    {ask<PlayerBuildingRankListCommand>, ofPlayers, Text::leaderboardCastle, Text::levelColumn},
    {ask<PlayerLevelRankListCommand>, ofPlayers, Text::leaderboardLevel, Text::levelColumn},
    {ask<CarbonRankListCommand>, ofPlayers, Text::leaderboardCampaign, Text::leaderboardStage},
    {ask<AllianceRankListCommand>, ofAlliances, Text::leaderboardPower, Text::overallPower, ViewHelp::AllianceRanks},
    {ask<AllianceKillRankListCommand>, ofAlliances, Text::leaderboardKills, Text::leaderboardEnemiesKilled,
     ViewHelp::AllianceRanks},
    {ask<AllianceTerritoryRankListCommand>, ofAlliances, Text::leaderboardTerritory, Text::leaderboardTerritorySize,
     ViewHelp::AllianceRanks},
    {ask<AllianceKillRankWeekCommand>, ofPlayers, Text::killsThisWeek, Text::killsThisWeek, ViewHelp::KillsOfWeek},
    {ask<AllianceDeadRankWeekCommand>, ofPlayers, Text::lossesThisWeek, Text::lossesThisWeek, ViewHelp::LossesOfWeek},
    {ask<AllianceEnemyKillRankWeekCommand>, ofPlayers, Text::deadliestEnemies, Text::lossesThisWeek, ViewHelp::EnemyKills},
    {ask<AllianceEnemyPlunderRankWeekCommand>, ofPlayers, Text::greediestEnemies, Text::lossesThisWeek, ViewHelp::EnemyPlunder},
    {ask<ThroneKillWeekCommand>, ofPlayers, Text::throneWarKills, Text::throneWarKills},
    {ask<ThroneDeadWeekCommand>, ofPlayers, Text::throneWarLosses, Text::throneWarLosses},
};
static_assert(std::size(kinds) == RankListView::ThroneLosses + 1);

template <class Row, class Entry, class How>
ListRows rowsOf(const std::vector<CCSafeObject<Entry>>& entries, How how) {
    ListRows rows;
    for (int place = 0; auto& entry : entries) rows.add<Row>(entry.get(), place++, how);
    return rows;
}

/// The rows of a board as last fetched, and the player's place in it.
std::pair<ListRows, int> contentsOf(RankListView::Board board) {
    using enum RankListView::Board;
    using PlayerRow = PlayerRankListCell;
    using AllianceRow = AllianceRankListCell;
    constexpr bool ofAllies = false, ofAnybody = true;  // who is named with his alliance
    const RankLists& lists = state();
    auto players = [&](int value) { return std::pair(rowsOf<PlayerRow>(lists.playerRankList, value), lists.playerRankSelf); };
    auto alliances = [&](int value) {
        return std::pair(rowsOf<AllianceRow>(lists.allianceRankList, value), lists.allianceRankSelf);
    };
    switch (board) {
        case PlayerPower: return players(PlayerRow::Power);
        case PlayerKills: return players(PlayerRow::Kills);
        case Castles: return players(PlayerRow::CastleLevel);
        case LordLevels: return players(PlayerRow::LordLevel);
        case Campaign: return players(PlayerRow::Chapter);
        case AlliancePower: return alliances(AllianceRow::Power);
        case AllianceKills: return alliances(AllianceRow::Kills);
        case AllianceTerritory: return alliances(AllianceRow::Territory);
        case WeekKills: return {rowsOf<PlayerRow>(lists.allianceKillRankWeek, ofAllies), lists.allianceKillRankSelf};
        case WeekLosses: return {rowsOf<PlayerRow>(lists.allianceDeadRankWeek, ofAllies), lists.allianceDeadRankSelf};
        case EnemyKills: return {rowsOf<PlayerRow>(lists.enemyKillRankWeek, ofAnybody), 0};
        case EnemyPlunder: return {rowsOf<PlayerRow>(lists.enemyPlunderRankWeek, ofAnybody), 0};
        case ThroneKills:
        case ThroneLosses: return {rowsOf<PlayerRow>(lists.throneRankWeek, ofAnybody), lists.throneRankSelf};
    }
}

}  // namespace

bool RankListView::init(Board board) {
    if (!setLayout("AllianceRank")) return false;
    m_board = board;
    setTitleName(titleOf(board));
    m_rankTitle->setString(textFor(Text::leaderboardOwnPlace, ""));
    m_textTitle2->setString(textFor(kinds[board].column));
    if (kinds[board].help) dropTipButton();
    if (board == EnemyKills || board == EnemyPlunder) dropOwnPlace();
    if (board == WeekKills || board == WeekLosses) alliances().closeWithMembership(this);
    m_list = ListView::create(m_infoList);

    fillBy(&RankListView::getRankData);
    for (auto* news : {"server.rank", "alliance.rank"}) observe(news, &RankListView::refreashData);
    return true;
}

/// The help button in the header explains the board, so the strip with the player's place has no tip button of its own.
void RankListView::dropTipButton() {
    constexpr float fullWidth = 600;
    m_tipBtn->setVisible(false);
    for (Node* part : std::initializer_list<Node*>{m_rankTitle, m_rankText, m_noAllianceText})
        part->setPositionX(part->getPositionX() + (fullWidth - m_rankBg->getContentSize().width) / 2);
    m_rankBg->setContentSize({fullWidth, m_rankBg->getContentSize().height});
    m_rankBg->setPositionX(getContentSize().width / 2);
}

/// A board of the player's enemies has no place for himself: the list takes the room of the strip that would tell it.
void RankListView::dropOwnPlace() {
    constexpr float stripHeight = 72;
    m_rankBg->setVisible(false);
    for (auto& caption : {m_textTitle1, m_textTitle2}) caption->setPositionY(caption->getPositionY() + stripHeight);
    auto [width, height] = m_infoList->getContentSize();
    m_infoList->setContentSize({width, height + stripHeight});
}

void RankListView::bindLayout(LayoutBinder& layout) {
    layout.member("rank_bg", m_rankBg);
    layout.members(BY_NAME(m_rankTitle, m_rankText, m_noAllianceText, m_tipBtn, m_textTitle1, m_textTitle2, m_infoList));
    layout.handler("onTipBtnClick", this, &RankListView::onTipBtnClick);
}

std::string RankListView::titleOf(Board board) { return textFor(kinds[board].whose) + " " + textFor(kinds[board].what); }

void RankListView::onEnter() {
    if (auto help = kinds[m_board].help) hud().setCopyBtnVisible(true, help);
}

void RankListView::getRankData() {
    auto* command = kinds[m_board].request();
    m_command = command->getCommand();
    sendAndWait(command);
}

/// Boards share their lists, so a late reply to another one is not shown.
void RankListView::refreashData(const std::string& command) {
    if (command != m_command) return;
    auto [rows, ownPlace] = contentsOf(m_board);
    m_list->show(std::move(rows));
    showOwnPlace(ownPlace);
}

void RankListView::showOwnPlace(int place) {
    bool ranksAlliances = kinds[m_board].whose == ofAlliances;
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
