#pragma once

#include "game/alliance/joining/AllianceCardView.h"
#include "game/base/CCSafeObject.h"
#include "game/models/world/RankInfo.h"

/// Leads to the profile of a player whom the search has found, or to a mail to him.
class SearchPlayerInfoBtnView : public PopupBaseView {
public:
    static SearchPlayerInfoBtnView* create(PlayerSearchInfo* player) {
        return engine::makeInitialised<SearchPlayerInfoBtnView>(player);
    }
    bool init(PlayerSearchInfo* player);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClickViewBtn();
    void onClickMailBtn();

    CCSafeObject<PlayerSearchInfo> m_player;
    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::Label> m_nameLabel;
    CCSafeObject<engine::ControlButton> m_mailBtn;
};

/// The card of an alliance that the search has found.
class SearchAllianceInfoView : public AllianceCardView {
public:
    static SearchAllianceInfoView* create(AllianceInfo* alliance) {
        return engine::makeInitialised<SearchAllianceInfoView>(alliance);
    }
    bool init(AllianceInfo* alliance);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onApplicationChanged() override;

    Sheets m_sheets{Sheet::common(7)};
    CCSafeObject<engine::Node> m_fireNode1, m_fireNode2;
};
