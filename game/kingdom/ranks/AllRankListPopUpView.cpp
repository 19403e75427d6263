/*
 * Offers menus whose rows each open a leaderboard. One popup switches between the kingdom's and
 * the alliance's boards, another has just the two of the throne war. All three menus are tables of
 * BoardEntry drawn by the same row class, so a board is added by adding a line to a table. The
 * tests of castle level and alliance stand in the tap handlers, not in the rows.
 */
#include "game/kingdom/ranks/AllRankListPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/kingdom/ranks/AllianceDonateRankView.h"
#include "game/kingdom/ranks/RankListView.h"
#include "game/models/State.h"
#include "game/quests/AchievementController.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/Stretching.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

/// What one line of the menu opens: a board, or without one the members' donations, which have a view of their own.
struct BoardEntry {
    std::optional<RankListView::Board> board;
    const char* icon;
};

const std::vector<BoardEntry> kingdomEntries{
    {RankListView::AllianceTerritory, "allance_lingdi001.png"},
    {RankListView::AlliancePower, "allance_war001.png"},
    {RankListView::AllianceKills, "allance_xiaomie.png"},
    {RankListView::PlayerPower, "lingzhu_zhanli.png"},
    {RankListView::PlayerKills, "lingzhu_xiaomie.png"},
    {RankListView::Castles, "icon_huicheng.png"},
    {RankListView::LordLevels, "fuben_lingzhu.png"},
};
// The last entry has no board, which makes its row compose a title of its own and open the
// donation view.
const std::vector<BoardEntry> allianceEntries{
    {RankListView::EnemyPlunder, "allance_lveduo.png"}, {RankListView::EnemyKills, "allance_xiaomie.png"},
    {RankListView::WeekLosses, "allance_sunbing.png"},  {RankListView::WeekKills, "lingzhu_xiaomie.png"},
    {std::nullopt, "allance_juanxian001.png"},
};
const std::vector<BoardEntry> throneEntries{{RankListView::ThroneLosses, "lingzhu_xiaomie.png"},
                                            {RankListView::ThroneKills, "lingzhu_zhanli.png"}};

// A row of any of the menus. It keeps the board from setData, as it needs it again when tapped.
class AllRankListSmallCell : public ListRow {
public:
    AllRankListSmallCell() { setLayout("AllRankListSmallCell"); }

    void setData(const BoardEntry& entry) {
        m_board = entry.board;
        // Only a board can name itself through titleOf; the donations get their title from two
        // texts.
        m_nameLabel->setString(m_board ? RankListView::titleOf(*m_board)
                                       : textFor(Text::leaderboardLords) + " " + textFor(Text::allianceDonations));
        showIcon(m_icon, entry.icon, 76);
    }

    void onTapped() override {
        playSoundEffect("currency");
        if (m_board) openFullView(RankListView::create(*m_board));
        else openFullView(AllianceDonateRankView::create());
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_icon, m_nameLabel)); }

    Sheets m_sheets{Sheet::common(3), Sheet::newUI(6)};
    std::optional<RankListView::Board> m_board;
    CCSafeObject<Node> m_icon;
    CCSafeObject<Label> m_nameLabel;
};

void hint(const std::string& text) { CCCommonUtils::flyHint("quest_icon_1.png", "", text); }

}  // namespace

bool AllRankListPopUpView::init(Mode mode) {
    if (!setLayout("AllRankListView")) return false;
    setTitleName(textFor(Text::allLeaderboards));
    // The foot is settled before the list is made, because the second branch still changes the
    // node that the list is made for.
    if (GlobalData::isGoogle()) showPlatform();
    else giveFootToList();
    m_list = ListView::create(m_infoList);
    // The mode is taken as given: neither castle level nor alliance is checked here, so a caller
    // who wants the check has to make it before.
    setTouchChoose(mode);
    return true;
}

void AllRankListPopUpView::showPlatform() {
    CCCommonUtils::setButtonTitle(m_gameCenterBtn, textFor(Text::leaderboardPlayGames));
    m_hintText->setString(textFor(Text::compareWithFriends));
    showIcon(m_facebookIcon, "icon_google-play.png", 48);
}

void AllRankListPopUpView::giveFootToList() {
    // The height that the list gains downwards once the platform's part is hidden.
    constexpr float foot = 96;
    m_platformNode->setVisible(false);
    extendDown(m_infoList, foot);
}

void AllRankListPopUpView::bindLayout(LayoutBinder& layout) {
    // These two are named by hand because the layout's names differ from the members', which
    // BY_NAME goes by.
    layout.member("allance_abroad", m_allanceAbroad);
    layout.member("allance_within", m_allanceWithin);
    layout.members(BY_NAME(m_infoList, m_platformNode, m_facebookIcon, m_hintText, m_gameCenterBtn));
    layout.handler("allanceabroad", this, &AllRankListPopUpView::onAllanceabroadClick);
    layout.handler("allancewithin", this, &AllRankListPopUpView::onAllancewithinClick);
    layout.handler("onGameCenterClick", this, &AllRankListPopUpView::onGameCenterClick);
}

// Gives the hint and the answer together, and true means closed, so a caller stops on true. With a
// required level of 10, a castle of level 9 gets the hint and true, one of level 10 just false.
bool AllRankListPopUpView::tellIfKingdomRanksAreClosed() {
    int level = state().lvAboutInfo.rankingOpenLevel;
    bool isOpen = city().getMainCityLv() >= level;
    if (!isOpen) hint(textFor(Text::leaderboardsNeedCastleLevel, CC_ITOA(level)));
    return !isOpen;
}

void AllRankListPopUpView::setTouchChoose(Mode mode) {
    // The button of the list on show is disabled, so that only the other one can be tapped.
    m_allanceAbroad->setEnabled(mode != Kingdom);
    m_allanceWithin->setEnabled(mode != Alliance);
    m_list->show<AllRankListSmallCell>(mode == Kingdom ? kingdomEntries : allianceEntries);
    // The two menus share one list, so the place scrolled to in one would otherwise carry over to
    // the other.
    m_list->scrollToStart();
}

void AllRankListPopUpView::onAllanceabroadClick() {
    playSoundEffect("currency");
    // If the boards are closed, the list on show and the buttons stay as they are.
    if (!tellIfKingdomRanksAreClosed()) setTouchChoose(Kingdom);
}

void AllRankListPopUpView::onAllancewithinClick() {
    // Outside an alliance the hint is all that happens: no sound is played and the list stays.
    if (!player().isInAlliance()) return hint(textFor(Text::leaderboardsNeedAlliance));
    playSoundEffect("currency");
    setTouchChoose(Alliance);
}

void AllRankListPopUpView::onGameCenterClick() {
    // Asks for the platform again, though the button's part is hidden elsewhere by giveFootToList.
    if (GlobalData::isGoogle()) AchievementController::doOpenGooglePlay();
}

bool ThroneRankListPopUpView::init() {
    if (!setLayout("ThroneRankListView")) return false;
    setTitleName(textFor(Text::warRankings));
    // This popup has no tabs and no later updates, so the list is filled where it is made and no
    // member keeps it.
    ListView::create(m_infoList)->show<AllRankListSmallCell>(throneEntries);
    return true;
}

void ThroneRankListPopUpView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList)); }
