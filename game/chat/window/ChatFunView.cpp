/*
 * Builds the menu that opens for one line of chat or one comment on a board, and carries out the
 * entry chosen. The static entriesFor decides which entries the player gets; init stacks them from
 * that list, and addButton ties each to its own method. The menu works on a copy of the line, so
 * later changes to the lists don't touch it. The buttons for blocking and banning are remembered
 * only when their entries exist, and are brought up to date when the board's blocks arrive or a
 * silencing is announced.
 */
#include "game/chat/window/ChatFunView.h"

#include "game/alliance/AllianceRights.h"
#include "game/alliance/commands/HomeCommands.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/settings/AllianceUnlockView.h"
#include "game/base/java/CCDevice.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/chat/ChatController.h"
#include "game/chat/ChatLineActions.h"
#include "game/chat/ModerationCommands.h"
#include "game/chat/News.h"
#include "game/chat/window/CommentBoard.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/lord/PlayerGrade.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/texts/mail/Letters.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

// One entry of the menu, with a layout of its own. The title can be set only after setLayout,
// which binds m_button.
class MenuButton : public CCAniNode {
public:
    MenuButton(std::string_view title, std::function<void()> run) : m_run(std::move(run)) {
        setLayout("ChatMenuButton");
        CCCommonUtils::setButtonTitle(m_button, title);
    }

    // Open to addButton, which keeps this inner control to retitle or disable it later.
    CCSafeObject<ControlButton> m_button;

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_button));
        layout.handler("onClick", this, &MenuButton::onClick);
    }
    void onClick() { m_run(); }

    std::function<void()> m_run;
};

/// Where the line stands says how the sender's alliance is known.
std::string allianceOfSender(const ChatInfo& line, int list) {
    // Everyone in the alliance chat shares the player's alliance, and a comment carries its
    // sender's. Elsewhere the id is a single value held by the chat controller, not by the line,
    // so it must already be that of this sender when the entries are chosen.
    switch (list) {
        case ChatChannel::Alliance: return player().getAllianceId();
        case CommentBoard::list: return line.senderAllianceId;
        default: return chat().m_checkedAllianceId;
    }
}

/// The entries that depend on the standing of the player and of the sender.
std::vector<ChatBtnType> firstEntriesFor(const ChatInfo& line, int list) {
    using enum ChatBtnType;
    auto alliance = allianceOfSender(line, list);
    // Anyone may block in a chat, but only an officer on the board. An inviter who is no officer
    // thus gets Invite alone for a comment whose sender has no alliance.
    bool mayBlock = list != CommentBoard::list || isAllianceOfficer();
    if (alliance.empty() && mayInvite()) return mayBlock ? std::vector{Invite, Block} : std::vector{Invite};
    if (!mayBlock) return {};
    // A whole alliance can be barred only when it isn't the player's own; a fellow member falls
    // through to Block alone.
    if (list == CommentBoard::list && !alliance.empty() && alliance != player().getAllianceId()) return {Block, BlockAlliance};
    if (list == ChatChannel::Country && !player().isInAlliance() && !line.asn.empty()) return {Join, Block};
    return {Block};
}

}  // namespace

std::vector<ChatBtnType> ChatFunView::entriesFor(const ChatInfo& line, int list) {
    using enum ChatBtnType;
    // Past this point the sender is another player, which the remaining entries rely on.
    if (line.uid == player().uid || line.uid == systemSender) return {Copy};
    auto entries = firstEntriesFor(line, list);
    entries.insert(entries.end(), {Copy, Mail, View});
    // Compares by rank, so every grade from Moderator upwards gets the entry.
    if (player().gmFlag >= PlayerGrade::Moderator) entries.push_back(Ban);
    return entries;
}

bool ChatFunView::init(const ChatInfo& line, int list) {
    if (!setLayout("AllianceFunBtnView")) return false;
    // Stored before any button is made: addButton reads m_list, and m_line through
    // isSenderBlocked, to choose the title of Block.
    m_line = line;
    m_list = list;
    showFitted(m_nameLabel, line.name);

    auto entries = entriesFor(line, list);
    constexpr float width = 604, distance = 75, heightOfEntry = 72, aroundEntries = 100, aboveTitle = 55;
    // Five entries give y = 375 and a height of 5 * 72 + 100 = 460. As y is lowered before each
    // use, the buttons stand at 300, 225, 150, 75 and 0, the title at 405, and the whole moves
    // down by 230.
    float y = float(entries.size()) * distance, height = float(entries.size()) * heightOfEntry + aroundEntries;
    for (auto type : entries) addButton(type, y -= distance);
    m_bg->setContentSize({width, height});
    m_titleNode->setPositionY(height - aboveTitle);
    m_totalNode->setPositionY(m_totalNode->getPositionY() - height / 2);

    // Must follow the loop, since m_blockBtn is set only when a Block entry was added. A player
    // who can't block never asks for the list.
    if (m_list == CommentBoard::list && m_blockBtn)
        sendAndThen(new AllianceCommentShieldList, this, &ChatFunView::takeBoardBlocks);
    setBanBtnStatus();
    observe(News::silencedChanged, &ChatFunView::setBanBtnStatus);
    closeOnTapOutside(m_bg);
    return true;
}

void ChatFunView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_totalNode, m_bg, m_titleNode, m_nameLabel, m_btnNode));
}

void ChatFunView::addButton(ChatBtnType type, float y) {
    using enum ChatBtnType;
    struct Entry {
        const char* title;
        void (ChatFunView::*run)();
    };
    // On the board this entry bars the player from commenting, so the title ignores the player's
    // own list of blocked senders, which decides it in the chats.
    auto* blockTitle = m_list == CommentBoard::list ? Text::boardBlockPlayer
                       : isSenderBlocked()          ? Text::unblockPlayer
                                                    : Text::blockPlayer;
    // A new ChatBtnType needs a row here, or at() throws. The table dies with this call, so the
    // button's function copies the method pointer out of it.
    const std::map<ChatBtnType, Entry> entries{
        {Invite, {Text::chatInvite, &ChatFunView::onInviteClick}},
        {Block, {blockTitle, &ChatFunView::onBlockBtnClick}},
        {BlockAlliance, {Text::boardBlockAlliance, &ChatFunView::onBlockAllianceClick}},
        {Copy, {Text::copyMessage, &ChatFunView::onCopyBtnClick}},
        {Mail, {Text::writeMail, &ChatFunView::onMailBtnClick}},
        {View, {Text::viewProfile, &ChatFunView::onViewBtnClick}},
        {Join, {Text::joinAlliance, &ChatFunView::onJoinClick}},
        {Ban, {Text::silencePlayer, &ChatFunView::onBanClick}},
    };
    auto& entry = entries.at(type);
    auto* button = make<MenuButton>(textFor(entry.title), [this, run = entry.run] {
        // Closing the menu can release the button whose click is still running; this reference
        // keeps the menu and its m_line usable until the method returns.
        Ref<ChatFunView> kept = this;  // most entries close the menu
        (this->*run)();
    });
    button->setPositionY(y);
    m_btnNode->addChild(button);
    if (type == Ban) m_banBtn = button->m_button;
    if (type == Block) m_blockBtn = button->m_button;
    if (type == BlockAlliance) m_blockAllianceBtn = button->m_button;
}

/// Offers no block that stands already.
void ChatFunView::takeBoardBlocks(NetResult* result) {
    auto name = readable(m_line.name, longestShownName);
    // A player and their alliance can be barred independently, so the loop goes on after a match.
    for (auto* block : recordsOf(result->getParams()->array("list"))) {
        bool isAlliance = block->integer("type") == AllianceShieldInfo::Alliance;
        if (isAlliance && block->text("allianceId") == m_line.senderAllianceId)
            offer(m_blockAllianceBtn, textFor(Text::allianceIsBarred, name));
        if (!isAlliance && block->text("uid") == m_line.uid) offer(m_blockBtn, textFor(Text::playerIsBarred, name));
    }
}

void ChatFunView::setBanBtnStatus() {
    // Runs for every menu on the news, also for those without a Ban entry.
    if (!m_banBtn) return;
    bool isBanned = isSenderBanned();
    CCCommonUtils::setButtonTitle(m_banBtn, textFor(isBanned ? Text::playerIsSilenced : Text::silencePlayer));
    // A plain Moderator can't lift a ban, so the button rests while one stands.
    m_banBtn->setEnabled(!isBanned || player().gmFlag != PlayerGrade::Moderator);
}

/// A ban marks what its player has said in the chats; a comment knows only what was so when the board was fetched.
bool ChatFunView::isSenderBanned() const {
    // The time is read once, so all lines are judged by the same moment. A banTime equal to now no
    // longer counts.
    auto isMarked = [&, now = gameTime()](auto& line) { return line.uid == m_line.uid && line.banTime > now; };
    return std::ranges::any_of(*chatLinesOf(ChatChannel::Country), isMarked) ||
           std::ranges::any_of(*chatLinesOf(ChatChannel::Alliance), isMarked) ||
           (m_list == CommentBoard::list && isMarked(m_line));
}

bool ChatFunView::isSenderBlocked() const { return state().chatShieldInfo.isShield(m_line.uid); }

YesNoDialog* ChatFunView::ask(std::string_view textKey, std::function<void()> onYes) const {
    auto* dialog = YesNoDialog::show(textFor(textKey, readable(m_line.name, longestShownName)), std::move(onYes));
    if (dialog) dialog->showCancelButton();
    return dialog;
}

// The entries

void ChatFunView::onInviteClick() {
    if (m_line.uid.empty()) return;
    Waiting waiting;
    // The captured reference keeps the menu alive until the callback closes it.
    ChatLineActions::inviteJoinAlliance(m_line.uid, m_line.name, [menu = Ref(this)] { menu->closeSelf(); });
}

void ChatFunView::onBlockBtnClick() {
    if (m_list == CommentBoard::list) return blockOnBoard({Text::askToBarPlayer, Text::playerIsBarred}, m_line.uid, {});
    if (m_line.uid.empty() || isSenderBlocked()) {
        ChatLineActions::unShieldPlayer(m_line.uid, m_line.name);
        return closeSelf();
    }
    // Unlike lifting a block, which happens at once, a new one is asked about first. The menu
    // stays open behind the question and closes only on a yes.
    ask(Text::askToBlockPlayer, [menu = Ref(this)] {
        ChatLineActions::shieldPlayer(menu->m_line.uid);
        menu->closeSelf();
    });
}

void ChatFunView::onBlockAllianceClick() {
    blockOnBoard({Text::askToBarAlliance, Text::allianceIsBarred}, {}, m_line.senderAllianceId);
}

// Callers fill just one of the two ids and leave the other empty, which tells a player's block
// from an alliance's.
void ChatFunView::blockOnBoard(const BlockTexts& texts, const std::string& uid, const std::string& allianceId) {
    if (uid.empty() && allianceId.empty()) return;
    // The menu closes before the question, so the answer works on copies alone and needs nothing
    // from the menu. Reading m_line below still works because addButton's handler holds a
    // reference.
    closeSelf();
    ask(texts.question, [=, name = readable(m_line.name, longestShownName)] {
        Waiting waiting;
        sendAndThen(new AllianceCommentShieldAdd(uid, allianceId),
                    [=](Dictionary*) { CCCommonUtils::flyWarning(textFor(texts.outcome, name)); });
    });
}

void ChatFunView::onCopyBtnClick() {
    CCDevice::clipboardSetText(m_line.msg);
    closeSelf();
}

void ChatFunView::onMailBtnClick() {
    closeSelf();
    ChatLineActions::sendMail(m_line.name, m_line.uid);
}

void ChatFunView::onViewBtnClick() {
    closeSelf();
    if (!m_line.uid.empty()) ChatLineActions::showPlayerInfo(m_line.uid);
}

void ChatFunView::onJoinClick() {
    closeSelf();
    // Passes the sender's uid, not an alliance id.
    ChatLineActions::joinAlliance(m_line.uid);
}

void ChatFunView::onBanClick() {
    constexpr int usualSeconds = Seconds::hour;
    // A standing ban is never replaced by a new one; a HighModerator's click lifts it instead.
    if (isSenderBanned()) {
        if (player().gmFlag == PlayerGrade::HighModerator) ChatLineActions::unBanPlayer(m_line.uid);
        return;
    }
    auto* dialog = ask(Text::askSilenceDuration, [uid = m_line.uid] {
        // The duration is kept in the chat controller. A negative one is replaced by an hour; zero
        // or more goes out unchanged.
        if (chat().getBanTime() < 0) chat().setBanTime(usualSeconds);
        sendAndWait(new ChatBanCommand(uid, chat().getBanTime()));
    });
    if (dialog) dialog->showMuteTimeNode();
}
