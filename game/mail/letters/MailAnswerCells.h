#pragma once

#include "game/mail/reading/MailReadingView.h"
#include "game/net/CommandBase.h"

/// A row in which the mail of a view is answered.
class MailAnswerCell : public ListRow {
protected:
    MailInfo& mail() const { return m_view->mail(); }
    /// Sends the player's answer. The mail counts as answered once the server has agreed; then `onAgreed` runs.
    void sendAnswer(CommandBase* command, std::function<void(MailReadingView&)> onAgreed);

    engine::Weak<MailReadingView> m_view;
};

/// The alliance that has sent the player away, would not have him, or invites him.
class MailAllianceKickCell : public ListRow {
public:
    MailAllianceKickCell() { setLayout("MailAllianceFacts"); }
    void setData(const MailInfo* mail);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_flagNode;
    CCSafeObject<engine::Label> m_alliancenameText, m_allianceLeaderText, m_allianceNumText, m_powerText, m_langText;
};

/// An invitation into an alliance, or an application to the player's own.
class MailAllianceInviteCell : public MailAnswerCell {
public:
    MailAllianceInviteCell();
    void setData(MailReadingView* view);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    bool isInvitation() const { return mail().type == MailType::AllianceInvitation; }
    void showApplicant();
    void onJoinAllianceBtnClick();
    void onRefuseAllianceBtnClick();
    void onSendMailBtnClick();

    CCSafeObject<MailAllianceKickCell> m_alliance = engine::make<MailAllianceKickCell>();
    CCSafeObject<engine::Node> m_inviteNode, m_applyNode, m_headIcon;
    CCSafeObject<engine::ControlButton> m_sendMailBtn, m_joinAllianceBtn, m_refuseAllianceBtn;
    CCSafeObject<engine::Label> m_playerNameTxt, m_powerValue;
};

/// An invitation to move next to an ally.
class MailInviteTeleCell : public MailAnswerCell {
public:
    MailInviteTeleCell() { setLayout("MailInviteTeleport"); }
    void setData(MailReadingView* view);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onAcceptBtnClick();
    void onRefuseBtnClick();

    CCSafeObject<engine::ControlButton> m_acceptBtn, m_refuseBtn;
    CCSafeObject<engine::Label> m_isOver;
};
