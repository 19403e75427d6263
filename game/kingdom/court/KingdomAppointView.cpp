/*
 * Lets the king put one given player into a vacant office, or dismiss a holder first. The reply
 * with the holders fills m_offices, and refreshData() lists the officers or the servants,
 * depending on the tab. The cells do not act themselves: they post the office's id as news, and
 * the view checks, asks and sends. After an appointment the holder is taken from the reply and the
 * list redrawn, with no second request for the offices.
 */
#include "game/kingdom/court/KingdomAppointView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/TimeTexts.h"
#include "game/kingdom/court/OfficeTexts.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/kingdom/News.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

class KingdomAppointCell : public ListRow {
public:
    KingdomAppointCell() { setLayout("KingdomAppointCell"); }

    // The obstacle concerns the player to be appointed, not this office, so each cell is given the
    // same text.
    void setData(const OfficeInfo* office, const std::string& obstacleToAppoint) {
        m_officeId = office->id;
        bool isVacant = office->uid.empty();
        showOfficePicture(m_iconNode, *office, 110);
        m_nameTxt->setString(office->name);
        showFitted(m_holderTxt, isVacant ? textFor(Text::vacantOffice) : holderName(*office));
        m_effectsTxt->setString(effectsOf(*office));
        m_effectsTxt->setColor(office->isServant ? Color3{255, 91, 91} : Color3{99, 205, 231});
        // Just one of the two buttons shows: an occupied office can only be vacated, and a vacant
        // one only filled.
        m_dismissBtn->setVisible(!isVacant);
        m_appointBtn->setVisible(isVacant);
        offer(m_appointBtn, obstacleToAppoint);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_iconNode, m_nameTxt, m_holderTxt, m_effectsTxt));
        layout.member("king_renming", m_appointBtn);
        layout.member("king_jieren", m_dismissBtn);
        layout.handler("Btnkingrenming", this, &KingdomAppointCell::onAppoint);
        layout.handler("Btnkingjieren", this, &KingdomAppointCell::onDismiss);
    }

    // Only the id is posted; the view looks the office up again in its own m_offices.
    void onAppoint() { post(News::appointingTapped, boxed(m_officeId)); }
    void onDismiss() { post(News::dismissalTapped, boxed(m_officeId)); }

    int m_officeId = 0;
    CCSafeObject<Node> m_iconNode;
    CCSafeObject<Label> m_nameTxt, m_holderTxt, m_effectsTxt;
    CCSafeObject<ControlButton> m_appointBtn, m_dismissBtn;
};

}  // namespace

bool KingdomAppointView::init(const std::string& uid, const std::string& name) {
    if (!setLayout("KingdomAppointView")) return false;
    m_uid = uid;
    m_name = name;
    setTitleName(textFor(Text::courtAppointments));
    m_list = ListView::create(m_infoList);
    // A tab may be selected before the holders are known; refreshData() then leaves the list as it
    // is. The list must exist by now, since it is scrolled here.
    m_tabs.bind(this, {m_tab1, m_tab2}, [this](int) {
        refreshData();
        m_list->scrollToStart();
    });
    m_tabs.select(0);

    fillBy(&KingdomAppointView::askForOfficers);
    observe(News::appointingTapped, &KingdomAppointView::appointedFunCallBack);
    observe(News::dismissalTapped, &KingdomAppointView::removeAppointedFunCallBack);
    observe(News::officerDismissed, &KingdomAppointView::refreshData);
    return true;
}

void KingdomAppointView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_tab1, m_tab2, m_infoList)); }

void KingdomAppointView::askForOfficers() {
    auto* command = new KingdomOfficersCommand;
    // Waits over the list only while there is nothing to show in it.
    if (!m_offices.areKnown()) command->waitOver(m_infoList);
    sendAndThen(command, this, &KingdomAppointView::getOfficersData);
}

void KingdomAppointView::getOfficersData(NetResult* result) {
    m_offices.takeHolders(result->getParams());
    refreshData();
}

// Called for a reply, a change of tab, an appointment and a dismissal. It works out the note on
// the player afresh each time, so the appoint buttons follow his latest standing.
void KingdomAppointView::refreshData() {
    if (!m_offices.areKnown()) return;
    m_list->show<KingdomAppointCell>(m_tabs.selected() == 0 ? m_offices.officers() : m_offices.servants(),
                                     m_offices.noteOnHolder(m_uid, m_name));
}

void KingdomAppointView::appointedFunCallBack(int officeId) {
    auto* office = m_offices.find(officeId);
    // The bar is checked first: with 90 seconds left the king is only told the time, and nothing
    // is asked or sent. At 0 the cross fight is checked next, and only then comes the question.
    if (auto seconds = secondsBarred(*office); seconds > 0) {
        YesNoDialog::showYesDialog(textFor(Text::appointmentIsBarred, CC_SECTOA(seconds)));
    } else if (!tellIfInCrossFight()) {
        // The id is captured by value, because the answer comes after this method has returned.
        YesNoDialog::show(textFor(Text::askToAppointLord, m_name, office->name),
                          Callback::create(this, [=, this](Object*) { appointedFun(officeId); }));
    }
}

void KingdomAppointView::appointedFun(int officeId) {
    sendAndWait(KingdomExecCommand::appoint(m_uid, officeId), this, &KingdomAppointView::appointedSuccess);
}

void KingdomAppointView::appointedSuccess(NetResult* result) {
    // The office is found by the id in the reply, not by the one that was tapped. If no office has
    // that id, the list is redrawn unchanged. Setting the holder first is what makes the redrawn
    // cell offer dismissal.
    if (auto* office = m_offices.find(result->getParams()->integer("posId"))) office->setHolder(result->getParams());
    refreshData();
}

void KingdomAppointView::removeAppointedFunCallBack(int officeId) {
    // During a cross fight the king is told so, and the question is not asked.
    if (!tellIfInCrossFight()) askToDismiss(m_offices.find(officeId));
}
