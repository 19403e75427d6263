#pragma once

#include "engine/widgets/EditBox.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/unopened/settings/invitations/InviteRewardTrack.h"

/// A friend's invitation through the social network.
struct FriendRequest {
    std::string friendId, name, time;
};

/// Gifts for bringing friends into the game: one tab to invite them, one to follow a friend's invitation.
class InviteForGiftView : public PopupBaseView {
public:
    static InviteForGiftView* create() { return engine::makeInitialised<InviteForGiftView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    enum Tab { Gift, Invite };

    void askForInvitations();
    void refresh();
    void onInviteInfoCallBack(NetResult* result);
    void takeInviter(const engine::Dictionary* reply);

    // The player's own code
    void onCopyClick();
    void onBranchBtnClick();
    void getBranchUrl(const std::string& link);
    void onRwdInfoClick();

    // A friend's code
    void onEnterClick();
    void enterCode();
    void refreshData(const engine::Dictionary& reply);
    void onMailBtnClick();

    // The social network
    void onFacebookClick();
    void loginSuccess();
    void askNetwork();
    void getRequestFriends(engine::Array* requests);
    void getServerCallBack(NetResult* result);
    void onJumpBtnClick();
    void takeFriends(std::optional<std::vector<std::string>>& list, engine::Array* posted, const char* storeKey);
    void showFriends();

    Tabs m_tabs;
    bool m_hideGiftInfo = true;  // codes are not typed in at present
    std::string m_inviterUid, m_inviterName, m_inviterServer;
    std::set<std::string> m_seenRequestIds;                      // of the senders who are listed
    std::vector<FriendRequest> m_requestFriends, m_requestData;  // as they came; as the server has confirmed them
    std::optional<std::vector<std::string>> m_installFriends, m_inviteFriends;
    CCSafeObject<engine::Object> m_jumpWait;
    CCSafeObject<InviteRewardTrack> m_track;
    CCSafeObject<ListView> m_requestTable;
    CCSafeObject<engine::ControlButton> m_giftBtn, m_inviteBtn, m_jumpBtn, m_copyBtn, m_branchBtn, m_enterBtn;
    CCSafeObject<engine::Node> m_infoInviteNode, m_scrollNode2, m_rewardNode, m_scrollNode1, m_tableViewNode, m_fbNode,
        m_infoGiftNode1, m_infoGiftNode2;
    CCSafeObject<engine::Label> m_tvTipTxt, m_inviterText;
    CCSafeObject<engine::EditBox> m_codeBox;
};
