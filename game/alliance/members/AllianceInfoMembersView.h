#pragma once

#include "game/alliance/joining/MembersOnlyView.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/ui/lists/ListView.h"

class NetResult;

/// The members of an alliance, rank by rank. Its officers also see who has applied.
class AllianceInfoMembersView : public MembersOnlyView {
public:
    /// What a tap on a member leads to. The tile to move to is `AllianceManager::inviteTargetPoint`.
    enum Mode { Manage, InviteToMove };

    static AllianceInfoMembersView* create(const std::string& allianceId, Mode mode = Manage) {
        return engine::makeInitialised<AllianceInfoMembersView>(allianceId, mode);
    }
    bool init(const std::string& allianceId, Mode mode);

    HudTitle hudTitle() const override { return HudTitle::Building; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    using Members = std::vector<CCSafeObject<AllianceInfoMember>>;
    struct Group {
        int rank;  // 0 for the applicants
        std::string title;
        bool isOpen = true;
    };

    void onEnter() override;
    void onExit() override;

    bool showsApplicants() const;
    void makeGroups();
    void readOpenStates();
    void fetchMembers();
    void onGetAllianceMembers(NetResult* result);
    void onGetAppAllianceMembers(NetResult* result);
    void generalData();

    void updateShowData(engine::Dictionary& click);
    void refresh(engine::Object* change);
    void changeAllianceLeader(engine::Dictionary& change);
    void acceptOnePlayer(const std::string& uid);
    void setRank(const std::string& uid, int rank);
    void onInvitationSent();

    void onHelpClick();

    Sheets m_sheets{Sheet::common(4), Sheet::common(7)};
    std::string m_allianceId;  // empty for a player without an alliance
    bool m_isOther = false;
    Mode m_mode = Manage;
    int m_palaceToAppointFor = 0;  // as long as this list is shown; 0 for none
    std::vector<Group> m_groups;   // from the leader down to the applicants
    Members m_members, m_applicants;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_titleTxt;
    CCSafeObject<engine::ControlButton> m_helpBtn;
    CCSafeObject<engine::Node> m_listContainer;
};
