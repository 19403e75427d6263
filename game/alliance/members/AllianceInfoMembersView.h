#pragma once

#include "game/alliance/joining/MembersOnlyView.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/ui/lists/ListView.h"

class AllianceEventInfo;
class NetResult;

/// What the player wants of a member whom he looks for, besides all that he may always do with one.
struct MembersErrand {
    int palaceToGuard = 0;           // the number of a palace that lacks a guardian
    int tileToMoveTo = 0;            // a tap invites the member there, and does nothing else
    const char* titleKey = nullptr;  // of the list; null for the usual one
};

/// The members of an alliance, rank by rank. Its officers also see who has applied.
class AllianceInfoMembersView : public MembersOnlyView {
public:
    static AllianceInfoMembersView* create(const std::string& allianceId, MembersErrand errand = {}) {
        return engine::makeInitialised<AllianceInfoMembersView>(allianceId, errand);
    }
    bool init(const std::string& allianceId, MembersErrand errand);

    HudTitle hudTitle() const override { return HudTitle::Building; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    using Members = std::vector<CCSafeObject<AllianceInfoMember>>;
    struct Group {
        int rank;  // 0 for the applicants
        std::string title;
        bool isOpen = true;
    };

    bool invitesToMove() const { return m_errand.tileToMoveTo != 0; }
    bool showsApplicants() const;
    void makeGroups();
    void openGroups();
    void fetchMembers();
    void onGetAllianceMembers(NetResult* result);
    void onGetAppAllianceMembers(NetResult* result);
    /// Lists the members by rank.
    void generalData();

    void followComingAndGoing(AllianceEventInfo& event);
    /// Opens or closes a rank.
    void updateShowData(engine::Dictionary& click);
    void refresh(engine::Object* change);
    void changeAllianceLeader(engine::Dictionary& change);
    void acceptOnePlayer(const std::string& uid);
    void setRank(const std::string& uid, int rank);
    void onInvitationSent();

    /// Shows what each rank may do.
    void onHelpClick();

    Sheets m_sheets{Sheet::common(4), Sheet::common(7)};
    std::string m_allianceId;  // empty for a player without an alliance
    bool m_isOther = false;
    MembersErrand m_errand;
    std::vector<Group> m_groups;  // from the leader down to the applicants
    Members m_members, m_applicants;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_titleTxt;
    CCSafeObject<engine::ControlButton> m_helpBtn;
    CCSafeObject<engine::Node> m_listContainer;
};
