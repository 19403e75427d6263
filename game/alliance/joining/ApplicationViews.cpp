#include "game/alliance/joining/ApplicationViews.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/KeptWords.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

constexpr int longestMessage = 120;

class AllianceApplyCell : public ListRow {
public:
    AllianceApplyCell() { setLayout("AllianceApplyCell"); }

    void setData(const PlayerInfo* applicant) {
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
    void onMailClick() { sendAndWait(new RefuseAllianceApplyCommand(m_uid)); }

    std::string m_uid;
    CCSafeObject<Node> m_iconPlaceHolder;
    CCSafeObject<Label> m_nameLabel, m_powerLabel;
};

}  // namespace

bool AllianceApplyInfoView::init(const std::string& allianceId) {
    if (!setLayout("JoinAllianceInfoView")) return false;
    m_allianceId = allianceId;
    m_messageBox->setMaxChars(longestMessage);
    m_messageBox->setLineNumber(6);
    keptWords().follow(m_messageBox, WordsBox::ofForm("application/" + allianceId));
    lightLivelyTorches({m_fireNode1, m_fireNode2});
    return true;
}

void AllianceApplyInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_fireNode1, m_fireNode2, m_messageBox));
    layout.handler("Btnrumengguanbi", this, &AllianceApplyInfoView::onCloseClick);
    layout.handler("onSendClick", this, &AllianceApplyInfoView::onSendClick);
    layout.handler("onNoSendClick", this, &AllianceApplyInfoView::onNoSendClick);
}

void AllianceApplyInfoView::onSendClick() {
    m_messageBox->closeIME();
    sendAndWait(new AllianceApplyInfoSendCommand(m_allianceId, m_messageBox->getText()), this, &AllianceApplyInfoView::onSent);
}

void AllianceApplyInfoView::onSent() {
    m_messageBox->setText("");
    closeSelf();
    CCCommonUtils::flyWarning(textFor(Text::applicationMessageSent));
}

void AllianceApplyInfoView::onNoSendClick() {
    m_messageBox->setText("");
    (new AllianceApplyInfoSendCommand(m_allianceId, ""))->sendAndRelease();
    closeSelf();
}

bool AllianceApplyMessageView::init(const std::string& message) {
    if (!setLayout("JoinAllianceInfoView02")) return false;
    m_messageLabel->setString(readable(message, longestMessage));
    closeOnTapOutside(m_bgNode);
    return true;
}

void AllianceApplyMessageView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_bgNode, m_messageLabel)); }

bool AllianceApplyView::init(bool isApplyList) {
    if (!setLayout("AllianceApplyView")) return false;
    setTitleName(textFor(isApplyList ? Text::applicantList : Text::allianceMembers));
    m_list = ListView::create(m_listContainer);
    m_list->setEmptyNote(m_tip);
    observe("msg_invites_data", &AllianceApplyView::refresh);
    if (!isApplyList) refresh();
    fillBy(&AllianceApplyView::askForApplicants);
    return true;
}

void AllianceApplyView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_tip, m_listContainer)); }

void AllianceApplyView::askForApplicants() {
    sendAndWait(new AllianceApplylistCommand(1), m_listContainer, this, &AllianceApplyView::refresh);
}

void AllianceApplyView::refresh() { m_list->show<AllianceApplyCell>(std::views::values(alliances().applyPlayerList)); }
