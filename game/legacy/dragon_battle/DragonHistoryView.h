#pragma once

#include "game/legacy/dragon_battle/DragonLeagues.h"

/// The alliances of each league. The server has no history to tell yet: they are samples.
class DragonHistoryView : public DragonLeagueView {
public:
    static DragonHistoryView* create() { return engine::makeInitialised<DragonHistoryView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void addTopLeague(ListRows& rows) const override;
    void addLevelContents(ListRows& rows) const override;
    void onRewardClick();

    Sheets m_sheets{Sheet::common(7)};
    CCSafeObject<engine::Label> m_aTitleTxt, m_titleValue, m_aRankTxt;
    CCSafeObject<engine::Node> m_infoList;
};
