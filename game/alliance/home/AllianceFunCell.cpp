/*
 * Shows one function of the alliance as a row with title, icon and badge, and opens its view on a
 * tap. setData stores the function and whose alliance it is, and the other methods decide by these
 * two. Badges and counts belong to the player's own alliance; for another one the row shows
 * neither. News of help calls and wars counts the badge anew without a new setData.
 */
#include "game/alliance/home/AllianceFunCell.h"

#include "game/alliance/AllianceHelpView.h"
#include "game/alliance/economy/AllianceDonateView.h"
#include "game/alliance/economy/AllianceScienceView.h"
#include "game/alliance/economy/AllianceShopView.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/kingdom/ranks/AllRankListPopUpView.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

struct FunctionLook {
    const char *title, *icon;
};
// Indexed directly by `Function`, so a new function needs its entry here at the same position.
constexpr FunctionLook looks[] = {
    // in the order of `Function`
    {Text::allianceWar, "allance_war001.png"},
    {Text::territoryOfAlliance, "allance_lingdi001.png"},
    {Text::donateToAlliance, "allance_juanxian001.png"},
    {Text::allianceHelp, "allance_help001.png"},
    {Text::allianceShop, "allance_shop001.png"},
    {Text::allianceResearch, "allance_science001.png"},
    {Text::allianceRankings, "paihangbang_jiangbei.png"},
    {Text::allianceAnnouncement, "allance_liuyan001.png"}};

// What waits at a function; 0 for those that count nothing, which keeps their number off the
// badge.
int countAt(AllianceFunCell::Function function) {
    switch (function) {
        case AllianceFunCell::Help: return ownAlliance().helpcount;
        case AllianceFunCell::War: return ownAlliance().militaryNum;
        case AllianceFunCell::Donation: return player().remainNum;
        default: return 0;
    }
}

}  // namespace

AllianceFunCell::AllianceFunCell() {
    setLayout("AllianceFunCell");
    fillBy(&AllianceFunCell::updateNum);
    for (auto news : {News::helpCallsCounted, News::warsCounted}) observe(news, &AllianceFunCell::updateNum);
}

void AllianceFunCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_iconNode, m_nameTxt, m_nameTxt2, m_helpNumNode, m_helpNumTxt));
}

void AllianceFunCell::setData(Function function, AllianceInfo* other) {
    m_function = function;
    m_other = other;
    m_nameTxt->setString(textFor(looks[function].title));
    showIcon(m_iconNode, looks[function].icon, 80);
    updateNum();
}

// The badge shows for a count above 0, or without a number when the territory has a prompt and its
// view has not been opened yet. With 3 wars it shows 3; with none it is hidden.
void AllianceFunCell::updateNum() {
    int count = countAt(m_function);
    bool isNew = m_function == Territory && ownAlliance().prompt && !state().territoryViewOpened;
    m_helpNumNode->setVisible(isOwn() && (count > 0 || isNew));
    m_helpNumTxt->setString(count > 0 ? CC_CMDITOA(count) : "");
    // Unlike the badge, this also tells of 0 donations left.
    m_nameTxt2->setString(m_function == Donation && isOwn() ? "(" + textFor(Text::donationsLeftToday, CC_ITOA(count)) + ")" : "");
}

// A null `m_other` is not enough: a player without an alliance has none either, and then neither
// badges nor donations are shown.
bool AllianceFunCell::isOwn() const { return !m_other && player().isInAlliance(); }

void AllianceFunCell::onTapped() {
    playSoundEffect("currency");
    switch (m_function) {
        case War: return openFullView(AllianceWarView::create());
        case Territory: return openOwnTerritory();
        case Donation: return openFullView(AllianceDonateView::create());
        case Help: return openFullView(AllianceHelpView::create());
        case Shop: return openFullView(AllianceShopView::create());
        case Research: return openFullView(AllianceScienceView::create());
        case Rankings: return openFullView(AllRankListPopUpView::create(AllRankListPopUpView::Alliance));
        // Who may announce in his own alliance gets the editor, even while the text is empty.
        // Others read the text, or are told that there is none.
        case Announcement: {
            if (isOwn() && mayAnnounce()) return openAnnouncementToEdit();
            auto& text = m_other ? m_other->announce : ownAlliance().announce;
            if (text.empty()) return CCCommonUtils::flyWarning(textFor(Text::leaderAnnouncedNothing));
            return showAnnouncement(text);
        }
    }
}
