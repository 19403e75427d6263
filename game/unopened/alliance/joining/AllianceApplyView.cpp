/*
 * Lists those who have applied to the alliance, with a button to accept and one to refuse each.
 * The view asks the server for them, and both the reply and `applicationsChanged` lead to
 * `refresh`, which rebuilds the rows from `applyPlayerList`. The rows send their own commands and
 * never change that list themselves.
 */
#include "game/unopened/alliance/joining/AllianceApplyView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

class AllianceApplyCell : public ListRow {
public:
    AllianceApplyCell() { setLayout("AllianceApplyCell"); }

    void setData(const PlayerInfo* applicant) {
        // The row keeps its own copy of the id, so its buttons don't depend on the applicant's
        // record, which may be replaced while the row is shown.
        m_uid = applicant->uid;
        showPortrait(m_iconPlaceHolder, m_uid, applicant->pic, applicant->picVer, 92);
        showFitted(m_nameLabel, applicant->name);
        m_powerLabel->setString(textFor(Text::memberPower, CC_CMDITOA(int64_t(applicant->power))));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_iconPlaceHolder, m_nameLabel, m_powerLabel));
        layout.handler("onManageBtnClick", this, &AllianceApplyCell::onManageBtnClick);
        layout.handler("onMailClick", this, &AllianceApplyCell::onMailClick);
    }

    void onManageBtnClick() { sendAndWait(new AcceptAllianceApplyCommand(m_uid)); }
    // Despite its name, this refuses the applicant and sends no mail.
    void onMailClick() { sendAndWait(new RefuseAllianceApplyCommand(m_uid)); }

    std::string m_uid;
    CCSafeObject<Node> m_iconPlaceHolder;
    CCSafeObject<Label> m_nameLabel, m_powerLabel;
};

}  // namespace

bool AllianceApplyView::init(bool isApplyList) {
    if (!setLayout("AllianceApplyView")) return false;
    setTitleName(textFor(isApplyList ? Text::applicantList : Text::allianceMembers));
    m_list = ListView::create(m_listContainer);
    m_list->setEmptyNote(m_tip);
    observe(News::applicationsChanged, &AllianceApplyView::refresh);
    // `refresh` needs `m_list`, so it can't come before the list is created. The list of
    // applications skips this step and waits for the reply or the news.
    if (!isApplyList) refresh();
    fillBy(&AllianceApplyView::askForApplicants);
    return true;
}

void AllianceApplyView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_tip, m_listContainer)); }

void AllianceApplyView::askForApplicants() {
    sendAndWait(new AllianceApplylistCommand(1), m_listContainer, this, &AllianceApplyView::refresh);
}

// Rows are made from whatever is known now; with no applicants the list has only its empty note to
// show.
void AllianceApplyView::refresh() { m_list->show<AllianceApplyCell>(std::views::values(alliances().applyPlayerList)); }
