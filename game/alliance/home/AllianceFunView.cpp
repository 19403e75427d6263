/*
 * Offers the functions for managing the player's own alliance as a list of buttons, with the
 * alliance's flag above it. The view picks the functions by rank, and each row looks up its name
 * and icon and opens the matching view when tapped. Fresh alliance data fills the list again, so a
 * new rank changes the menu while it is open; news of the flag redraws just the flag.
 */
#include "game/alliance/home/AllianceFunView.h"

#include "game/alliance/AllianceFlagPar.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/AllianceRights.h"
#include "game/alliance/joining/CheckAllianceInfoView.h"
#include "game/alliance/joining/JoinAllianceView.h"
#include "game/alliance/members/AllianceRankAttrView.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/settings/AllianceUnlockView.h"
#include "game/alliance/settings/FlagChoosers.h"
#include "game/alliance/settings/UpdateAllianceInfoView.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/Settings.h"
#include "game/chat/window/ChatView.h"
#include "game/chat/window/CommentBoard.h"
#include "game/kingdom/ranks/AllianceDonateRankView.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/lord/Kingdom.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// The values are indices into `looks`, so both must keep the same order. The order on the screen
// is another one and comes from functionsOf.
enum Function { Settings, Flag, Search, Card, Donors, Comments, Blocked, Leave, DragonBattle, Rights };

struct ButtonLook {
    const char *name, *icon;
};
constexpr ButtonLook looks[] = {
    // in the order of `Function`
    {Text::openAllianceSettings, "changeAllianceName.png"}, {Text::changeAllianceFlag, "alliance_changeFlag.png"},
    {Text::findOtherAlliances, "alliance_search.png"},      {Text::ourAllianceCard, "alliance_view.png"},
    {Text::allianceDonations, "alliance_paihang.png"},      {Text::commentBoard, "icon_comment.png"},
    {Text::blockedBoardWriters, "icon_remove_comment.png"}, {Text::leaveAlliance, "icon_alliance_quit.png"},
    {Text::allianceBattleTeam, "alliance_view.png"},        {Text::rightToSeeRights, "allance_quanxian.png"}};

/// What a rank finds in the menu. The other functions are ready for it, but offered to nobody.
std::vector<Function> functionsOf(int rank) {
    // The order of pushing is the order of the rows. A member below officer without the right to
    // the language gets Search, Card, Rights and Leave; an officer who has that right gets
    // Settings, Search, Card, Rights, Blocked and Leave.
    std::vector<Function> functions;
    if (hasRight(RankType::AllianceLanguage, rank)) functions.push_back(Settings);
    functions.insert(functions.end(), {Search, Card, Rights});
    if (rank >= AllianceRank::Officer) functions.push_back(Blocked);
    functions.push_back(Leave);
    return functions;
}

class AllianceFunBtnCell : public ListRow {
public:
    AllianceFunBtnCell() { setLayout("AllianceFunBtnCell"); }

    void setData(Function function) {
        m_function = function;
        // Leaving takes its title from a function instead of the table; its icon still comes from
        // there.
        m_nameText1->setString(function == Leave ? titleOfLeaving() : textFor(looks[function].name));
        showIcon(m_btnNode1, looks[function].icon, 110);
    }

    void onTapped() override {
        playSoundEffect("currency");
        switch (m_function) {
            case Settings: return openFullView(UpdateAllianceInfoView::create());
            case Flag: return openPopup(AllianceCheckView::create());
            case Search: return openFullView(JoinAllianceView::create());
            case Card: return openFullView(CheckAllianceInfoView::create(&ownAlliance()));
            case Donors: return openFullView(AllianceDonateRankView::create());
            case Comments: return openFullView(ChatView::create(CommentBoard::list, ownAlliance().uid));
            case Blocked:
                // Tests the rank again at the tap, since it may have changed after the list was
                // built. Without it the tap does nothing.
                if (isAllianceOfficer()) openFullView(AllianceUnlockView::create());
                return;
            case Leave: return askToLeaveAlliance();
            case DragonBattle: return;  // there is nothing behind it
            case Rights: return openFullView(AllianceRankAttrView::create());
        }
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_btnNode1, m_nameText1)); }

    Function m_function = Settings;
    CCSafeObject<Node> m_btnNode1;
    CCSafeObject<Label> m_nameText1;
};

}  // namespace

// The layout has to come first, because it binds the nodes that the torches and the list are
// placed in. The list must exist before fill can show rows in it. The view is also registered to
// close when the player's membership ends, as what it offers concerns his own alliance.
bool AllianceFunView::init() {
    if (!setLayout("AlliancefunView")) return false;
    setTitleName(textFor(Text::manageAlliance));
    alliances().closeWithMembership(this);
    lightLivelyTorches({m_fireNode1, m_fireNode2});
    m_list = ListView::create(m_funList);
    fillBy(&AllianceFunView::fill);
    refillAfter(this, StateKind::Alliance);
    observe(News::allianceFlagChanged, &AllianceFunView::showFlag);
    return true;
}

void AllianceFunView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_icon, m_fireNode1, m_fireNode2, m_funList)); }

void AllianceFunView::fill() {
    // Reads the rank at each filling instead of keeping it, so the menu follows a promotion or
    // demotion.
    m_list->show<AllianceFunBtnCell>(functionsOf(ownAlliance().rank));
    showFlag();
}

// Kept apart from fill so that a change of the flag need not rebuild the rows.
void AllianceFunView::showFlag() { showAllianceFlag(m_icon, ownAlliance().getAllianceIcon(), 170); }
