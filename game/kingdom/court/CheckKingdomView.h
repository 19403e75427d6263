#pragma once

#include "engine/layout/Layout.h"
#include "game/kingdom/court/CourtView.h"
#include "game/net/NetResult.h"

/// The kingdom that the player is in, as anybody sees it.
class CheckKingdomView : public CourtView {
public:
    static CheckKingdomView* create() { return engine::makeInitialised<CheckKingdomView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fill();
    void getOfficersData(NetResult* result) override;

    CCSafeObject<engine::Node> m_noKingText;
};
