/*
 * Shows a small menu of what can be done about a player: write to him, look at his card, block or
 * unblock him, or remove him from the alliance. init() keeps whom it is about, and InitBtns() lays
 * the offered buttons out from the top through append(), which moves a shared cursor and fits the
 * box to it. The layout is filled again after changes to the alliance, since the right to remove
 * depends on the player's own rank. Blocking and removing ask first.
 */
#include "game/lord/cards/PlayerInfoBtnPopUpView.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/chat/ModerationCommands.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/mail/MailOpening.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/mail/ChatShieldInfo.h"
#include "game/models/State.h"
#include "game/models/world/RankInfo.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/Dialogs.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/Letters.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// Heights count downwards from the top of the box, hence the negative start.
constexpr float firstButton = -80, spacing = 76;

ChatShieldInfo& blockList() { return state().chatShieldInfo; }

}  // namespace

bool PlayerInfoBtnPopUpView::init(const std::string& name, const std::string& uid, bool withMail,
                                  const std::string& expectedName) {
    if (!setLayout("PlayerInfoBtnView")) return false;
    m_name = name;
    m_uid = uid;
    m_hasMail = withMail;
    m_expectedName = expectedName;
    m_nameLabel->setString(name);
    closeOnTapOutside(m_bg);
    fillBy(&PlayerInfoBtnPopUpView::InitBtns);
    refillAfter(this, StateKind::Alliance);
    return true;
}

void PlayerInfoBtnPopUpView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bg, m_nameLabel, m_mailBtn, m_viewBtn, m_blockBtn, m_kickBtn));
    layout.handler("onMailClick", this, &PlayerInfoBtnPopUpView::onMailClick);
    layout.handler("onViewClick", this, &PlayerInfoBtnPopUpView::onViewClick);
    layout.handler("onBlockClick", this, &PlayerInfoBtnPopUpView::onBlockClick);
    layout.handler("onKickClick", this, &PlayerInfoBtnPopUpView::onKickClick);
}

void PlayerInfoBtnPopUpView::InitBtns() {
    InitCommonBtns();
    // Only an officer whose rank is above the member's may remove him: rank 4 may remove rank 3,
    // but not another 4. Where no rank was set, INT_MAX is above any rank, and the button stays
    // hidden.
    append(m_kickBtn, isAllianceOfficer() && m_rank < ownAlliance().rank);
}

void PlayerInfoBtnPopUpView::InitCommonBtns() {
    bool isBlocked = blockList().isShield(m_uid);
    CCCommonUtils::setButtonTitle(m_blockBtn, textFor(isBlocked ? Text::unblockPlayer : Text::blockPlayer));
    // Each filling starts from the top again; without this, a refill would place the buttons below
    // the former ones.
    m_cursor = firstButton;
    append(m_mailBtn, m_hasMail);
    append(m_viewBtn);
    append(m_blockBtn);
}

// Hidden buttons take no room. With all of mail, view and block they stand at -80, -156 and -232,
// and the box is 308 high; without mail, view moves up to -80 and the box is 232 high.
void PlayerInfoBtnPopUpView::append(Node* button, bool isOffered) {
    button->setVisible(isOffered);
    if (!isOffered) return;
    button->setPositionY(m_cursor);
    m_cursor -= spacing;
    m_bg->setContentSize({m_bg->getContentSize().width, -m_cursor});
}

void PlayerInfoBtnPopUpView::onMailClick() {
    if (isRenamed()) return openPopup(TipsView::create(textFor(Text::mailMissesRenamedLord)));
    closeSelf();
    MailOpening::openMailDialogViewFirst(m_name, m_uid);
}

void PlayerInfoBtnPopUpView::onViewClick() {
    closeSelf();
    // The player's own data is at hand, while another's has to be fetched by his uid. Without a
    // uid the menu just closes.
    if (m_uid == player().uid) openFullView(RoleInfoView::create(&player()));
    else if (!m_uid.empty()) RoleInfoView::createInfoByUid(m_uid);
}

void PlayerInfoBtnPopUpView::onBlockClick() {
    if (m_uid.empty()) return closeSelf();
    if (blockList().isShield(m_uid)) {
        // The block is lifted by the uuid of its entry in the list, not by the player's uid. This
        // needs no question, unlike blocking.
        sendAndWait(new ChatUnLockCommand(blockList().getUuid(m_uid)));
        return closeSelf();
    }
    auto* question = YesNoDialog::show(textFor(Text::askToBlockPlayer, m_name),
                                       Callback::create(this, &PlayerInfoBtnPopUpView::block));
    if (question) question->showCancelButton();
}

void PlayerInfoBtnPopUpView::block() {
    sendAndWait(new ChatLockCommand(m_uid));
    closeSelf();
}

void PlayerInfoBtnPopUpView::onKickClick() {
    YesNoDialog::showVariableTitle(textFor(Text::askToRemoveMember, m_name),
                                   Callback::create(this, &PlayerInfoBtnPopUpView::kick), textFor(Text::confirm));
}

void PlayerInfoBtnPopUpView::kick() {
    closeSelf();
    kickMember(m_uid, m_name);
}

// Nothing in the game calls these: the buttons that write to an ally and remove him stay hidden.

PlayerInfoBtnPopUpView* PlayerInfoBtnPopUpView::createForAlly(const AllianceDonateInfo* member, const std::string& expectedName) {
    auto* menu = create(member->name, member->uid, true, expectedName);
    // The rank is known only here and not to init(), so it is added once the menu exists; create()
    // may give none.
    if (menu) menu->m_rank = member->rank;
    return menu;
}
