#pragma once

#include "game/legacy/dragon_battle/DragonLeagues.h"

/// What the levels of each league win. The server has no rewards to tell yet: they are samples.
class DragonBattleRewardView : public DragonLeagueView {
public:
    static DragonBattleRewardView* create() { return engine::makeInitialised<DragonBattleRewardView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void addTopLeague(ListRows& rows) const override { rows.addSpace(50); }
    void addLevelContents(ListRows& rows) const override;

    CCSafeObject<engine::Node> m_infoList;
};
