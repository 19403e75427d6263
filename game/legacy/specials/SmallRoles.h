#pragma once

#include "game/legacy/specials/SpeBuildRole.h"
#include "game/ui/popups/ViewOpening.h"

/// Opens a view, and nothing else.
template <class View>
class Hall : public SpeBuildRole {
public:
    using SpeBuildRole::SpeBuildRole;
    void onClickThis() override { openFullView(View::create()); }
};

/// Where something will be built one day.
class ClosedSite : public SpeBuildRole {
public:
    using SpeBuildRole::SpeBuildRole;
    void onClickThis() override;
};

/// Leads to the player's troops.
class MilitaryFlag : public SpeBuildRole {
public:
    using SpeBuildRole::SpeBuildRole;
    void onPlaced() override;
    void onPressed() override { m_building.play("Click"); }
    void onClickThis() override;
};

/// Tells of one event after the other, and leads to their list.
class NoticeBoard : public SpeBuildRole {
public:
    explicit NoticeBoard(SpeBuild& building);
    void onPlaced() override { m_building.addParticles("Collection_Loop", 3, 4, {120, 170}); }
    void onClickThis() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override { layout.optionalMembers(BY_NAME(m_text)); }
    void onShowTextAni();
    void showNews();

    CCSafeObject<engine::Label> m_text;
    BubbleTimer m_timer{15};
};

/// The mine that friends dig in. Only testers see how it stands.
class FriendsMine : public SpeBuildRole {
public:
    explicit FriendsMine(SpeBuild& building);
    void onPlaced() override { m_building.addParticles("Collection_Loop", 3, 4, {180, 170}); }
    void onClickThis() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void checkMine();

    CCSafeObject<engine::Node> m_lock, m_gold;
};

/// The travelling merchant, who calls out when he has just arrived.
class MerchantStall : public SpeBuildRole {
public:
    explicit MerchantStall(SpeBuild& building);
    void onClickThis() override;

private:
    void arrive();
};
