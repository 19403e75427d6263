#pragma once

#include "game/alliance/members/MemberActions.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/ui/popups/PopupBaseView.h"

class CommandBase;

/// A member in the middle of all that the player may do with him. Nothing shows as done before the server has agreed.
class AllianceManagerFunView : public PopupBaseView {
public:
    /// The portrait comes from a place in the window, and goes back there. The palace is one that lacks a guardian; 0 for none.
    /// Nothing in the game opens the view in `inviteMode`.
    static AllianceManagerFunView* create(AllianceInfoMember* member, engine::Vec2 startPoint, int palace = 0,
                                          bool inviteMode = false) {
        return engine::makeInitialised<AllianceManagerFunView>(member, startPoint, palace, inviteMode);
    }
    bool init(AllianceInfoMember* member, engine::Vec2 startPoint, int palace, bool inviteMode);

private:
    using Step = std::function<void()>;

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    void playFadeIn();
    void playFadeOut();
    void refresh();
    void showPresentRank();
    void showBadges(int higher, int lower);
    void showRankChange(int from, int to);
    void addParticle();
    void addCrown(std::string_view effect, int count, engine::Vec2 place);

    // What the actions do
    void choose(AllianceButtonState action);
    void run(AllianceButtonState action);
    void confirm(const std::string& question, Step onYes);
    void send(CommandBase* command, std::function<void(engine::Dictionary* reply)> onSuccess);
    void helpWithResources();
    void answerApplicant(CommandBase* answer, NewsName news);
    void showApplyMessage();
    void invite();
    void inviteTeleport();
    void askToChangeRank(int rank);
    void changeRank(int rank);
    /// Makes the member the leader.
    void leaderTransFun();
    void askToKick();
    void checkIfStorage(engine::Dictionary& reply);
    void kickOutFun();
    void askToReplaceLeader();
    /// Takes the lead, for gold.
    void replaceLeaderFun();
    void replaceSuccess(engine::Dictionary* reply);
    void askToAppoint();
    void appoint(int palace);

    Sheets m_sheets{Sheet::common(7), Sheet::world(2), Sheet::world(4)};
    CCSafeObject<AllianceInfoMember> m_member;
    engine::Vec2 m_startPoint;
    bool m_inviteMode = false;
    int m_palace = 0;  // 0 also when the time to choose its guardian is over
    bool m_isClosing = false;
    std::map<int, CCSafeObject<engine::Node>> m_slots;
    CCSafeObject<engine::Node> m_head = engine::Node::create();
    /// When the rank changes, `m_parNode` holds the lights and `m_parNode2` the crown.
    CCSafeObject<engine::Node> m_icon, m_clickNode, m_badges, m_parNode, m_parNode2;
    CCSafeObject<engine::Sprite> m_rankUp, m_rankDown;
    CCSafeObject<engine::Label> m_nameTxt;
};
