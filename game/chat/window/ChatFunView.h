#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/widgets/ControlButton.h"
#include "game/models/mail/ChatInfo.h"
#include "game/net/NetResult.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupBaseView.h"

enum class ChatBtnType { Invite, Block, BlockAlliance, Copy, Mail, View, Join, Ban };

/// The menu of a line of chat, or of a comment on the board of the player's alliance.
class ChatFunView : public PopupBaseView {
public:
    /// `list` is one of `chatLinesOf`.
    static ChatFunView* create(const ChatInfo& line, int list) { return engine::makeInitialised<ChatFunView>(line, list); }
    bool init(const ChatInfo& line, int list);

    /// What the player may do about a line, from the top.
    static std::vector<ChatBtnType> entriesFor(const ChatInfo& line, int list);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void addButton(ChatBtnType type, float y);
    void takeBoardBlocks(NetResult* result);
    void setBanBtnStatus();
    bool isSenderBanned() const;
    bool isSenderBlocked() const;
    /// A question about the sender, whose name it is given.
    YesNoDialog* ask(std::string_view textKey, std::function<void()> onYes) const;

    void onInviteClick();
    void onBlockBtnClick();
    void onBlockAllianceClick();
    struct BlockTexts {
        const char *question, *outcome;  // keys
    };
    void blockOnBoard(const BlockTexts& texts, const std::string& uid, const std::string& allianceId);
    void onCopyBtnClick();
    void onMailBtnClick();
    void onViewBtnClick();
    void onJoinClick();
    void onBanClick();

    ChatInfo m_line;
    int m_list = ChatChannel::Country;
    CCSafeObject<engine::ControlButton> m_banBtn, m_blockBtn, m_blockAllianceBtn;
    CCSafeObject<engine::Node> m_totalNode, m_titleNode, m_btnNode;
    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::Label> m_nameLabel;
};
